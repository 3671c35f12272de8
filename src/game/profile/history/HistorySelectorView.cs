namespace Game.Profile;

/// <summary>The newest of the player's matches, or of his payments. All of them stand in a list of their own.</summary>
public sealed partial class HistorySelectorView : Component
{
    const int PageSize = 10, PagesAtStart = 2;

    static readonly Template<AHistoryItem> matchTemplate = new("Match", MatchHistoryItem.Create), transactionTemplate = new("Transaction", TransactionHistoryItem.Create);

    [Inject] readonly IEndpointResource endpoints = null!;

    HistoryTab[] all = [];

    HistoryTab Active => all[tabs.Chosen];

    /// <summary>Asks for the newest rows. Those that are there stay until they come.</summary>
    public void UpdateCurrent()
    {
        Active.Pages.LoadFirst(Object.Destroyed).Forget();
        Show();
    }

    /// <summary>The next player begins with his matches.</summary>
    public void Clear()
    {
        tabs.Choose(0, instant: true);
        foreach (var tab in all)
            tab.Pages.Clear();
    }

    protected override void OnCreate()
    {
        all =
        [
            new(LocKeys.Profile.History, LocKeys.Profile.NoData, new MatchesPagination(endpoints, PageSize, PagesAtStart), matchTemplate),
            new(LocKeys.Profile.Transactions, LocKeys.Profile.NoTransactions, new TransactionsPagination(endpoints, PageSize, PagesAtStart), transactionTemplate),
        ];
        foreach (var (i, tab) in all.Index())
        {
            tab.Pages.OnDataUpdated += () => OnDataUpdated(tab);
            tabs.All[i].Text.Says(tab.Title);
            // Also a tap on the chosen one: it may be the second try.
            tabs.All[i].Button.Clicked += UpdateCurrent;
        }

        seeMoreButton.Clicked += () => seeMoreView.Open(Active);
    }

    protected override void OnResized() => Show();

    // What comes for the other tab waits there.
    void OnDataUpdated(HistoryTab tab)
    {
        if (tab != Active)
            return;
        Show();
        seeMoreView.OnDataUpdated();
    }
}
