/*
 * Downloads the offered list of files, keeps those files on disk and turns their bytes into
 * strings or textures. Initialise starts an update without waiting for it; the update passes each
 * offered file through EnsureAsync before the new list replaces the old. Loading collects a file
 * with its needs from the current list and passes them through EnsureAsync too, which prefers a
 * disk copy whose hash agrees. Updates and loads share the catalogue field and the content folder.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Game.Content;

/// <summary>
/// Keeps the remote content in the player's folder, each file under its hash. A new catalogue counts only when all that it names
/// is here: whatever stops an update, the content of before stays whole.
/// </summary>
public sealed class RemoteAssetBackend(ITextureDownloader downloader) : IResourceBackend, IOnInitialise
{
    const string Tag = "[RemoteAssetBackend]";
    /// <summary>
    /// 134,217,728 bytes for all files of one catalogue together, those already on disk included.
    /// </summary>
    const long LargestContent = 128 * 1024 * 1024;

    /// <summary>
    /// Null until Catalogue is first read; after that an update replaces it.
    /// </summary>
    RemoteCatalogue? catalogue;

    /// <summary>What can be loaded now.</summary>
    public RemoteCatalogue Catalogue => catalogue ??= Read(File.Exists(CataloguePath) ? File.ReadAllBytes(CataloguePath) : null) ?? RemoteCatalogue.Empty;

    static string Folder => Path.Combine(Application.DataFolder, "content");

    static string CataloguePath => Path.Combine(Folder, "catalog.json");

    static string Address => AppDeclinationManager.AppDeclination.ActiveUrl + "/content/";

    public void Initialise() => InitializeRemoteAssetsAsync().Forget();

    public async Task<bool> UpdateCatalogsAsync(CancellationToken token)
    {
        try
        {
            var text = await downloader.DownloadAsync(Address + "catalog.json", token);
            // A null answer passes this comparison; Read then gives null and the update returns
            // false.
            if (text?.Length > Network.LargestAnswer)
                throw new InvalidDataException("Its list is too large.");
            if (Read(text) is not { } offered || offered.Version == Catalogue.Version)
                return false;
            // Counts the bytes really received, not the Size in the list. Files of 100 and 28 MiB
            // bring it to 0 and pass; one byte more throws.
            var room = LargestContent;
            foreach (var file in offered.Files)
                if ((room -= (await EnsureAsync(file, token)).Length) < 0)
                    throw new InvalidDataException("It is too large.");
            // The disk comes first: if this write throws, the field still holds the old list, and
            // the cleanup in the catch goes by that.
            Files.WriteWhole(CataloguePath, text);
            catalogue = offered;
            DeleteForgotten();
            return true;
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            // With a cancelled token the filter lets the exception through to the caller, so
            // neither this warning nor the cleanup runs.
            Debug.LogWarning($"{Tag} The catalog update failed: {failure.Message}");
            DeleteForgotten();
            return false;
        }
    }

    public async Task DownloadDependenciesAsync(AssetReference reference, IProgress<float>? progress, CancellationToken token)
    {
        var files = Collect(reference);
        foreach (var (done, file) in files.Index())
        {
            await EnsureAsync(file, token);
            // Progress goes by files, not bytes: four files report 0.25, 0.5, 0.75 and 1.
            progress?.Report((done + 1f) / files.Count);
        }
    }

    public async Task<T> LoadAssetAsync<T>(AssetReference reference, IProgress<float>? progress, CancellationToken token)
        where T : class
    {
        await DownloadDependenciesAsync(reference, progress, token);
        var data = await EnsureAsync(Catalogue.Find(reference.RuntimeKey)!, token);
        object? asset = typeof(T) == typeof(string) ? Encoding.UTF8.GetString(data)
            : typeof(T) == typeof(Texture) ? await Task.Run(() => Texture.Decode(data), token)
            : null;
        return asset as T ?? throw new InvalidDataException($"Failed to load asset {reference.RuntimeKey}. Error: It is no {typeof(T).Name}");
    }

    public void ReleaseAsset(object asset) => (asset as IDisposable)?.Dispose();

    async Task InitializeRemoteAssetsAsync()
    {
        var isNew = await UpdateCatalogsAsync(Application.Exit);
        Debug.Log($"{Tag} {(isNew ? "The catalogs were updated" : "No catalog updates are available")}");
    }

    static RemoteCatalogue? Read(byte[]? text)
    {
        try
        {
            // JSON without a version or a file list counts as unreadable too, but gives null
            // without a warning.
            return text is null ? null : Json.Read<RemoteCatalogue>(Encoding.UTF8.GetString(text)) is { Version: not null, Files: not null } read ? read : null;
        }
        catch (JsonException damaged)
        {
            Debug.LogWarning($"{Tag} A catalogue can't be read: {damaged.Message}");
            return null;
        }
    }

    /// <summary>The file itself and all that it needs, each once.</summary>
    List<RemoteFile> Collect(AssetReference reference)
    {
        var found = new List<RemoteFile>();
        Add(reference.RuntimeKey);
        return found;

        void Add(string key)
        {
            var file = Catalogue.Find(key) ?? throw new ArgumentException($"The reference {key} is missing or invalid", nameof(reference));
            // Checked before the needs are followed, so a circle ends: A needs B, B needs A gives
            // A, B.
            if (found.Contains(file))
                return;
            found.Add(file);
            foreach (var needed in file.Needs ?? [])
                Add(needed);
        }
    }

    /// <summary>The file from the disk, or from the server when it is not there or damaged.</summary>
    async Task<byte[]> EnsureAsync(RemoteFile file, CancellationToken token)
    {
        // Only the name that a file has earned by its content leads to it.
        var path = Path.Combine(Folder, Path.GetFileName(file.Hash));
        if (File.Exists(path) && await File.ReadAllBytesAsync(path, token) is var kept && HashOf(kept) == file.Hash)
            return kept;
        var data = await downloader.DownloadAsync(Address + Uri.EscapeDataString(file.Key), token)
            ?? throw new HttpRequestException($"Failed to download dependencies for {file.Key}. Error: No answer");
        // Checked before the write, so a wrong answer isn't stored under this hash.
        if (HashOf(data) != file.Hash)
            throw new InvalidDataException($"Failed to download dependencies for {file.Key}. Error: What came is not what was offered");
        Files.WriteWhole(path, data);
        return data;
    }

    void DeleteForgotten()
    {
        if (!Directory.Exists(Folder))
            return;
        // The list's own name is added, or the cleanup would delete catalog.json as well.
        var wanted = Catalogue.Files.Select(file => file.Hash).Append(Path.GetFileName(CataloguePath)).ToHashSet();
        foreach (var file in Directory.GetFiles(Folder).Where(file => !wanted.Contains(Path.GetFileName(file))))
            File.Delete(file);
    }

    /// <summary>
    /// Small letters, because the hashes are compared letter by letter.
    /// </summary>
    static string HashOf(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));
}
