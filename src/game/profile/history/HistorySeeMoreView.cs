namespace Game.Profile;

/// <summary>A whole history. More of it comes as the player gets near the end.</summary>
public sealed partial class HistorySeeMoreView : GenericPopup
{
    /// <summary>Rows that are ready beyond each edge of the window, and rows left below it when the next page is asked for.</summary>
    const int BufferCount = 3, ScrollLoadThreshold = 8;

    HistoryTab tab = null!;

    public override string BusinessName => "MatchHistory";

    public void Open(HistoryTab tab)
    {
        this.tab = tab;
        titleText.Says(tab.Title);
        scroll.Position = Vector2.UnitY;
        tab.Pages.LoadFirst(Object.Destroyed).Forget();
        UpdateVisibleItems();
        OpenAsync().Forget();
    }

    public void OnDataUpdated()
    {
        if (!IsOpen)
            return;
        // What has just failed waits until the player goes on.
        if (!tab.Pages.HasFailed)
            LoadMore();
        UpdateVisibleItems();
    }

    protected override void OnReady() => scroll.Changed += _ =>
    {
        if (!IsOpen)
            return;
        LoadMore();
        UpdateVisibleItems();
    };

    int LastVisible => (int)MathF.Ceiling((scroll.Content.AnchoredPosition.Y + scroll.Viewport.Rect.Height) / HistoryRows.ItemHeight);

    void LoadMore()
    {
        if (LastVisible >= tab.Pages.Data.Count - ScrollLoadThreshold)
            tab.Pages.LoadNext(Object.Destroyed).Forget();
    }

    void UpdateVisibleItems()
    {
        var count = tab.Pages.Data.Count;
        // The next page has its place before it is asked for: nothing jumps when it comes, or does not.
        SetContentSize(count, tab.Pages.HasMoreData);
        spinner.IsActive = tab.Pages.IsFetching && tab.Pages.HasMoreData;
        var first = (int)(scroll.Content.AnchoredPosition.Y / HistoryRows.ItemHeight);
        rows.Show(tab.Row, tab.Pages.Data, Math.Clamp(first - BufferCount, 0, count), Math.Min(count, LastVisible + BufferCount));
    }
}
