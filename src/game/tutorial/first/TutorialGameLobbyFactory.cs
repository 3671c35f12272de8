namespace Game.Tutorial;

/// <summary>Seats the player together with opponents who only seem to be there.</summary>
public sealed class TutorialGameLobbyFactory(IPlayerModel playerModel, IPlayerManager playerManager, IIconsService iconsService)
{
    const int Grabs = 3;

    public GameLobby CreateTutorialGameLobby(OpponentDummyLobby dummies) =>
        new(1, [new(playerModel, Grabs, 0), .. dummies.Opponents.Select((dummy, i) => new LobbyPlayer(ToPlayer(dummy, $"opponent{i + 1}"), Grabs, 0))]);

    // What a stranger's card shows; nobody can tell that it is made up.
    IPlayerModel ToPlayer(OpponentDummy dummy, string id)
    {
        var games = Random.Shared.Next(100);
        var wins = games == 0 ? 0 : Random.Shared.Next(games);
        var profile = new ProfileModel
        {
            PlayerId = id,
            Nickname = dummy.Nickname,
            Games = games,
            Wins = wins,
            Rate = games == 0 ? 0 : (double)wins / games,
            Avatar = dummy.Avatar,
            Border = dummy.Border,
        };
        profile.MockProvider();
        profile.TakePicturesFrom(iconsService);
        return playerManager.CreateTutorialPlayerModel(
            profile,
            new() { CurrentLevel = Random.Shared.Next(1, 15) },
            null);
    }
}
