namespace Game.Content;

/// <summary>Names a file of the remote content.</summary>
public sealed record AssetReference(string RuntimeKey);

/// <summary>Where remote content comes from.</summary>
public interface IResourceBackend
{
    /// <summary>True when there was something new and all of it is here.</summary>
    Task<bool> UpdateCatalogsAsync(CancellationToken token = default);

    /// <summary>A picture as <see cref="Texture"/>, or a text as <see cref="string"/>. Fails with a sentence that says why it can't be had.</summary>
    Task<T> LoadAssetAsync<T>(AssetReference reference, IProgress<float>? progress, CancellationToken token)
        where T : class;

    /// <summary>Brings the file and all that it needs onto the device.</summary>
    Task DownloadDependenciesAsync(AssetReference reference, IProgress<float>? progress, CancellationToken token);

    void ReleaseAsset(object asset);
}
