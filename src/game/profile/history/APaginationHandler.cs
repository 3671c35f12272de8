namespace Game.Profile;

/// <summary>A long list of the back end as far as it has come, whatever it lists.</summary>
public interface IPagination
{
    /// <summary>A page has come or could not be had, or the list was emptied.</summary>
    event Action? OnDataUpdated;

    IReadOnlyList<object> Data { get; }

    bool IsFetching { get; }

    bool HasMoreData { get; }

    /// <summary>The last page that was asked for could not be had.</summary>
    bool HasFailed { get; }

    /// <summary>Starts over from the first page. What is there stays until the answer takes its place.</summary>
    Task LoadFirst(CancellationToken token);

    /// <summary>One page at a time: a call during another one changes nothing.</summary>
    Task LoadNext(CancellationToken token);

    /// <summary>Forgets everything, also what is still on its way.</summary>
    void Clear();
}

/// <summary>Fetches a long list of the back end page by page, and keeps what has come so far.</summary>
/// <param name="pagesAtStart">So many come with the first request.</param>
public abstract class APaginationHandler<T>(int pageSize, int pagesAtStart) : IPagination
    where T : class
{
    readonly List<T> data = [];

    // Counted in pages of the usual size, from 1.
    int currentPage = 1;

    // Only the newest request may still change anything.
    int newest;

    public event Action? OnDataUpdated;

    public IReadOnlyList<object> Data => data;

    public bool IsFetching { get; private set; }

    public bool HasMoreData { get; private set; } = true;

    public bool HasFailed { get; private set; }

    public Task LoadFirst(CancellationToken token) => Load(1, token);

    public Task LoadNext(CancellationToken token) => IsFetching || !HasMoreData ? Task.CompletedTask : Load(currentPage, token);

    public void Clear()
    {
        newest++;
        data.Clear();
        currentPage = 1;
        (IsFetching, HasMoreData, HasFailed) = (false, true, false);
        OnDataUpdated?.Invoke();
    }

    /// <summary>Null when the page could not be had.</summary>
    protected abstract Task<(IReadOnlyList<T> Items, int Total)?> RequestData(int page, int limit, CancellationToken token);

    async Task Load(int page, CancellationToken token)
    {
        var own = ++newest;
        IsFetching = true;
        (IReadOnlyList<T> Items, int Total)? answer = null;
        try
        {
            answer = await RequestData(page, page == 1 ? pageSize * pagesAtStart : pageSize, token);
            token.ThrowIfCancellationRequested();
        }
        finally
        {
            if (own == newest)
                (IsFetching, HasFailed) = (false, answer is null);
        }

        if (own != newest)
            return;
        if (answer is var (items, total))
        {
            if (page == 1)
                data.Clear();
            // Something new at the top has moved the rest on: the page begins with what the last one ended with.
            data.AddRange([.. items.Except(data)]);
            HasMoreData = items.Count > 0 && data.Count < total;
            currentPage = page + (items.Count + pageSize - 1) / pageSize;
        }

        OnDataUpdated?.Invoke();
    }
}
