namespace Game.Content;

public enum LoadState
{
    None = 0,

    /// <summary>The file and what it needs are on their way to the device.</summary>
    Prewarming = 10,

    Prewarmed = 20,
    Loading = 30,

    /// <summary>In memory.</summary>
    Loaded = 40,

    Failed = 50,

    /// <summary>The last one who used it has let go.</summary>
    Released = 60,
}

/// <summary>Who holds an asset of the remote content.</summary>
public abstract class AssetEntryBase
{
    /// <summary>How many use it.</summary>
    public int RefCount { get; protected set; }

    /// <summary>How many could.</summary>
    public int HandleCount { get; set; }
}

/// <summary>One asset for all who want it: it is loaded once, goes on loading while anybody waits, and is released with its last user.</summary>
public sealed class AssetEntry<T>(AssetReference reference, IResourceBackend backend) : AssetEntryBase
    where T : class
{
    CancellationTokenSource work = new();
    Task<bool> prewarming = Task.FromResult(false);
    Task<T?> loading = Task.FromResult<T?>(null);

    public event Action? StateChanged;

    public event Action? ProgressChanged;

    public AssetReference Reference { get; } = reference;

    public T? Asset { get; private set; }

    public Exception? Error { get; private set; }

    public float Progress { get; private set; }

    public LoadState State
    {
        get;
        private set
        {
            field = value;
            StateChanged?.Invoke();
        }
    }

    public void Retain() => RefCount++;

    public void Release()
    {
        if (--RefCount > 0)
            return;
        // What is still on its way is let go as it comes.
        work.Cancel();
        work = new();
        if (Asset is not null)
            backend.ReleaseAsset(Asset);
        (Asset, Error, Progress) = (null, null, 0);
        State = LoadState.Released;
    }

    /// <summary>False when it failed; <see cref="Error"/> says why.</summary>
    public Task<bool> PrewarmAsync() => State switch
    {
        LoadState.Prewarmed or LoadState.Loading or LoadState.Loaded => Task.FromResult(true),
        LoadState.Prewarming => prewarming,
        _ => prewarming = PrewarmNowAsync(work.Token),
    };

    /// <summary>Null when it failed; <see cref="Error"/> says why.</summary>
    public Task<T?> LoadAsync() => State switch
    {
        LoadState.Loaded => Task.FromResult(Asset),
        LoadState.Loading => loading,
        _ => loading = LoadNowAsync(work.Token),
    };

    async Task<bool> PrewarmNowAsync(CancellationToken token)
    {
        State = LoadState.Prewarming;
        try
        {
            await backend.DownloadDependenciesAsync(Reference, ProgressOf(token), token);
            // It may be loading by now.
            if (!token.IsCancellationRequested && State == LoadState.Prewarming)
                (Error, State) = (null, LoadState.Prewarmed);
            return !token.IsCancellationRequested;
        }
        catch (Exception failure)
        {
            if (State == LoadState.Prewarming)
                Fail(failure, token);
            return false;
        }
    }

    async Task<T?> LoadNowAsync(CancellationToken token)
    {
        State = LoadState.Loading;
        try
        {
            var asset = await backend.LoadAssetAsync<T>(Reference, ProgressOf(token), token);
            if (token.IsCancellationRequested)
            {
                backend.ReleaseAsset(asset);
                return null;
            }

            (Asset, Error, State) = (asset, null, LoadState.Loaded);
            return asset;
        }
        catch (Exception failure)
        {
            Fail(failure, token);
            return null;
        }
    }

    void Fail(Exception failure, CancellationToken token)
    {
        if (!token.IsCancellationRequested)
            (Error, State) = (failure, LoadState.Failed);
    }

    Report ProgressOf(CancellationToken token) => new(value =>
    {
        if (token.IsCancellationRequested)
            return;
        Progress = value;
        ProgressChanged?.Invoke();
    });

    // At once, on the frame loop.
    sealed class Report(Action<float> report) : IProgress<float>
    {
        void IProgress<float>.Report(float value) => report(value);
    }
}
