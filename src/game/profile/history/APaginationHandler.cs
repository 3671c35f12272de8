namespace Game.Profile;

/// <summary>Fetches a long list of the back end page by page, and keeps what has come so far.</summary>
/// <param name="pagesAtStart">So many come with the first request.</param>
public abstract class APaginationHandler<T>(int pageSize, int pagesAtStart)
{
    readonly List<T> data = [];

    // Counted in pages of the usual size, from 1.
    int currentPage = 1;

    // Grows with every reset: what was asked for before it no longer belongs here.
    int generation;

    /// <summary>After every page, also an empty one.</summary>
    public event Action<IReadOnlyList<T>>? OnDataUpdated;

    public IReadOnlyList<T> Data => data;

    public bool IsFetching { get; private set; }

    public bool HasMoreData { get; private set; } = true;

    /// <summary>Starts over from the first page.</summary>
    public void Reset()
    {
        generation++;
        data.Clear();
        currentPage = 1;
        (IsFetching, HasMoreData) = (false, true);
    }

    /// <summary>One page at a time: a call during another one changes nothing.</summary>
    public async Task LoadNext(CancellationToken token)
    {
        if (IsFetching || !HasMoreData)
            return;
        var own = generation;
        IsFetching = true;
        try
        {
            var (items, total) = await RequestData(currentPage, data.Count > 0 ? pageSize : pageSize * pagesAtStart, token);
            token.ThrowIfCancellationRequested();
            if (own != generation)
                return;
            data.AddRange(items);
            HasMoreData = items.Count > 0 && data.Count < total;
            currentPage += (items.Count + pageSize - 1) / pageSize;
            OnDataUpdated?.Invoke(data);
        }
        finally
        {
            if (own == generation)
                IsFetching = false;
        }
    }

    /// <summary>An answer without items ends the list.</summary>
    protected abstract Task<(IReadOnlyList<T> Items, int Total)> RequestData(int page, int limit, CancellationToken token);
}
