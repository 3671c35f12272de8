namespace Game.Content;

/// <summary>One user's hold on an asset of the remote content. Whoever has it disposes it.</summary>
public interface IResourceHandle<T> : IDisposable
    where T : class
{
    event Action<IResourceHandle<T>>? StateChanged;

    event Action<IResourceHandle<T>>? ProgressChanged;

    AssetReference AssetReference { get; }

    T? Asset { get; }

    LoadState State { get; }

    float Progress { get; }

    Exception? Error { get; }

    /// <summary>Null when it can't be had. The token ends this wait, and the loading only when nobody else waits.</summary>
    Task<T?> LoadAsync(CancellationToken token = default);

    /// <summary>Brings it onto the device, so that it loads at once later.</summary>
    Task<bool> PrewarmAsync(CancellationToken token = default);

    /// <summary>Lets go of the asset; it can be loaded again.</summary>
    void Release();
}

public sealed class ResourceHandle<T> : IResourceHandle<T>
    where T : class
{
    readonly AssetEntry<T> entry;
    bool hasActiveUsage, isDisposed;

    public ResourceHandle(AssetEntry<T> entry)
    {
        this.entry = entry;
        entry.HandleCount++;
        entry.StateChanged += OnStateChanged;
        entry.ProgressChanged += OnProgressChanged;
    }

    public event Action<IResourceHandle<T>>? StateChanged;

    public event Action<IResourceHandle<T>>? ProgressChanged;

    public AssetReference AssetReference => entry.Reference;

    public T? Asset => entry.Asset;

    public LoadState State => entry.State;

    public float Progress => entry.Progress;

    public Exception? Error => entry.Error;

    public Task<T?> LoadAsync(CancellationToken token) => UseAsync(entry.LoadAsync, token);

    public Task<bool> PrewarmAsync(CancellationToken token) => UseAsync(entry.PrewarmAsync, token);

    public void Release()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        LetGo();
    }

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        entry.StateChanged -= OnStateChanged;
        entry.ProgressChanged -= OnProgressChanged;
        LetGo();
        entry.HandleCount--;
    }

    async Task<TResult?> UseAsync<TResult>(Func<Task<TResult>> use, CancellationToken token)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (!hasActiveUsage)
            entry.Retain();
        hasActiveUsage = true;
        try
        {
            return await use().WaitAsync(token);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            LetGo();
            return default;
        }
    }

    void LetGo()
    {
        if (!hasActiveUsage)
            return;
        hasActiveUsage = false;
        entry.Release();
    }

    void OnStateChanged() => StateChanged?.Invoke(this);

    void OnProgressChanged() => ProgressChanged?.Invoke(this);
}
