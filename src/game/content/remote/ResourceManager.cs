namespace Game.Content;

/// <summary>Pictures and texts that come from a server and can change without a new version of the app.</summary>
public interface IResourceManager
{
    /// <summary>An asset has one type: <see cref="Texture"/> or <see cref="string"/>.</summary>
    IResourceHandle<T> GetAssetHandle<T>(AssetReference reference)
        where T : class;

    /// <summary>Brings several assets onto the device at once; true when all are there.</summary>
    Task<bool> PrewarmAsync<T>(IEnumerable<IResourceHandle<T>> handles, CancellationToken token = default)
        where T : class;

    /// <summary>True when there was something new.</summary>
    Task<bool> TryUpdateCatalogsAsync(CancellationToken token = default);

    /// <summary>Forgets what nobody holds any more.</summary>
    void CleanupReleased();
}

public sealed class ResourceManager(IResourceBackend backend) : IResourceManager
{
    readonly Dictionary<AssetReference, AssetEntryBase> entries = [];

    public IResourceHandle<T> GetAssetHandle<T>(AssetReference reference)
        where T : class
    {
        if (!entries.TryGetValue(reference, out var entry))
            entries[reference] = entry = new AssetEntry<T>(reference, backend);
        return new ResourceHandle<T>((AssetEntry<T>)entry);
    }

    public async Task<bool> PrewarmAsync<T>(IEnumerable<IResourceHandle<T>> handles, CancellationToken token)
        where T : class
    {
        var results = await Task.WhenAll(handles.Select(handle => handle.PrewarmAsync(token)));
        Debug.Log($"[ResourceManager] PrewarmAsync (handles) completed for {results.Length} assets. Success: {results.All(isThere => isThere)}");
        return results.All(isThere => isThere);
    }

    public async Task<bool> TryUpdateCatalogsAsync(CancellationToken token)
    {
        var hasUpdates = await backend.UpdateCatalogsAsync(token);
        Debug.Log($"[ResourceManager] UpdateRemoteContentAsync completed. Has updates: {hasUpdates}");
        return hasUpdates;
    }

    public void CleanupReleased()
    {
        foreach (var (reference, entry) in entries)
            if (entry is { RefCount: 0, HandleCount: 0 })
                entries.Remove(reference);
        Debug.Log($"[ResourceManager] CleanupReleased completed. Remaining entries: {entries.Count}");
    }
}
