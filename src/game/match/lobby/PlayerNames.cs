using Engine;
using Game.Content;
using Game.Session;

namespace Game.Matchmaking;

public static class PlayerNames
{
    /// <summary>The name to show for a player, also for one who has none.</summary>
    /// <param name="number">Tells nameless opponents apart.</param>
    public static string ShownName(this IPlayerModel player, bool isLocalPlayer, int number) =>
        player.Profile?.Nickname is { Length: > 0 } nickname ? Label.Escape(nickname)
        : isLocalPlayer ? LocalizationService.Get(LocKeys.Match.You)
        : StringDatabase.Instance.Get(LocKeys.Match.OpponentN, number);
}
