/*
 * Builds the list that a lobby starts with. The local player comes first, which lets him win ties
 * in the lobby's stable sort, and opponents follow in the given order without repeats. Opponents
 * start with 0 grabs and 0 points until a match state brings theirs.
 */
namespace Game.Match;

/// <summary>Makes players of those whom the back end names.</summary>
public sealed class LobbyRosterBuilder(IIconsService iconsService)
{
    /// <summary>The local player first, nobody twice.</summary>
    public List<LobbyPlayer> BuildRoster(IPlayerModel localPlayer, int grabs, IEnumerable<OpponentModel> opponents) =>
    [
        new(localPlayer, grabs, 0),
        .. opponents.Where(opponent => opponent.Id != localPlayer.PlayerId).DistinctBy(opponent => opponent.Id)
            .Select(opponent => new LobbyPlayer(ToPlayerModel(opponent), 0, 0)),
    ];

    /// <summary>
    /// Missing stats become 0 and missing cosmetics an empty selection, so an incomplete record
    /// still gives a player who can be shown.
    /// </summary>
    PlayerModel ToPlayerModel(OpponentModel opponent)
    {
        var profile = new ProfileModel
        {
            PlayerId = opponent.Id,
            Nickname = opponent.Nickname,
            Avatar = opponent.Cosmetics?.Avatar ?? new ThemeSelection(),
            Border = opponent.Cosmetics?.Border ?? new ThemeSelection(),
            Games = opponent.Stats?.Games ?? 0,
            Wins = opponent.Stats?.Wins ?? 0,
            Rate = opponent.Stats?.Ratio ?? 0,
        };
        profile.TakePicturesFrom(iconsService);
        var player = new PlayerModel();
        player.SetLevelModel(new PlayerLevelModel { CurrentLevel = opponent.Stats?.Level ?? 0 });
        player.SetProfileModel(profile);
        return player;
    }
}
