namespace Game.Profile;

/// <summary>One of the player's histories: where it comes from, and how it is shown.</summary>
/// <param name="NoData">Stands where there are no rows.</param>
public sealed record HistoryTab(string Title, string NoData, IPagination Pages, Template<AHistoryItem> Row);
