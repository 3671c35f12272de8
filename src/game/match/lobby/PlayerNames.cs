namespace Game.Match;

public static class PlayerNames
{
    /// <summary>The name to show for a player, also for one who has none.</summary>
    /// <param name="number">Tells nameless opponents apart.</param>
    public static string ShownName(this IPlayerModel player, bool isLocalPlayer, int number) =>
        player.Profile?.Nickname is { Length: > 0 } nickname ? nickname
        : isLocalPlayer ? LocalizationService.Get(LocKeys.Match.You)
        : LocalizationService.Get(LocKeys.Match.OpponentN, number);
}
