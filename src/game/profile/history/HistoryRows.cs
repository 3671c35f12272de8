namespace Game.Profile;

/// <summary>The rows of a history below each other. Only those that somebody can see exist.</summary>
public sealed class HistoryRows : Component
{
    /// <summary>From one row to the next.</summary>
    public const float ItemHeight = AHistoryItem.Height + 24;

    /// <summary>Above the first row, for its outline.</summary>
    public const float Margin = 8;

    readonly Dictionary<int, AHistoryItem> activeItems = [];
    Template<AHistoryItem>? template;

    /// <param name="end">The first one that is not needed.</param>
    public void Show(Template<AHistoryItem> template, IReadOnlyList<object> records, int start, int end)
    {
        var isOther = template != this.template;
        this.template = template;
        foreach (var index in activeItems.Keys.Where(index => isOther || index < start || index >= end).ToArray())
        {
            activeItems.Remove(index, out var item);
            PoolManager.Return(item);
        }

        for (var index = start; index < end; index++)
        {
            if (!activeItems.TryGetValue(index, out var item))
                activeItems[index] = item = PoolManager.InstantiatePooledObject(template, Transform).At(0, Margin + index * ItemHeight, AHistoryItem.Width, AHistoryItem.Height, Alignment.UpperCenter);
            item.Show(records[index]);
        }
    }
}
