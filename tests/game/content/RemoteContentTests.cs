/*
 * Tests catalogue updates against a server played by this class, and the sharing of loaded assets
 * between handles. Offer fills the server with texts and a catalogue that matches them, and
 * DownloadAsync answers from it by the last part of the address. The update tests make a new
 * backend for each step, so whatever it knows must come from the disk. The handle tests use
 * SlowBackend, whose loads end only when the test completes them.
 */
using System.Security.Cryptography;
using System.Text;
using Game.Tests.Platform;
using Xunit;

namespace Game.Tests.Content;

public sealed class RemoteContentTests : ITextureDownloader, IDisposable
{
    readonly TemporaryData data = new();
    /// <summary>
    /// A null value plays a file that cannot be fetched, while a key that was never offered throws.
    /// </summary>
    readonly Dictionary<string, string?> server = [];
    readonly List<string> asked = [];

    [Fact]
    public async Task AnUpdateFetchesOnlyWhatHasChangedAndCountsOnlyWhenItIsWhole()
    {
        Offer("1", ("one", "old"), ("two", "same"));
        Assert.True(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        // Forgets the first update, so that the last check sees only what later ones asked for.
        asked.Clear();

        // The new file never arrives: everything stays as it was, also after the next start.
        Offer("2", ("one", "new"), ("two", "same"));
        server["one"] = null;
        Assert.False(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        Assert.Equal("old", await Load("one"));

        // Somebody else's file is no better than none.
        server["one"] = "forged";
        Assert.False(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        Assert.Equal("old", await Load("one"));

        server["one"] = "new";
        Assert.True(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        // Both texts are read by new backends, so the update must be complete on the disk.
        Assert.Equal(("new", "same"), (await Load("one"), await Load("two")));
        // The same catalogue again brings nothing new, and false says so, just as it does for a
        // failure.
        Assert.False(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        // The second file is the same in both versions, so none of the four later attempts may
        // fetch it.
        Assert.DoesNotContain("two", asked);

        Task<string> Load(string key) => new RemoteAssetBackend(this).LoadAssetAsync<string>(new(key), null, default);
    }

    [Fact]
    public async Task AnUpdateThatFailsOrIsTooLargeLeavesNothingBehind()
    {
        Offer("1", ("one", "old"));
        Assert.True(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        var kept = Files();

        // The first file can be had and the second cannot, so anything already stored for the
        // first must be cleared away again.
        Offer("2", ("one", "new"), ("two", "missing"));
        server["two"] = null;
        Assert.False(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        Assert.Equal(kept, Files());

        Offer("3", ("large", new string('a', 1024 * 1024)));
        var offered = Json.Read<RemoteCatalogue>(server["catalog.json"])!;
        // Lists the same file of 1 MiB 129 times, so the catalogue claims 129 MiB without the test
        // having to hold that much.
        server["catalog.json"] = Json.Write(offered with { Files = [.. Enumerable.Repeat(offered.Files[0], 129)] });
        Assert.False(await new RemoteAssetBackend(this).UpdateCatalogsAsync(default));
        Assert.Equal(kept, Files());

        // The spread reads the folder at once. A lazy query would read it again at the comparison
        // and find no difference.
        static IEnumerable<string> Files() => [.. Directory.GetFiles(Path.Combine(Application.DataFolder, "content")).Order()];
    }

    [Fact]
    public async Task AnAssetIsLoadedOnceForAllAndReleasedWithTheLast()
    {
        var slow = new SlowBackend();
        var manager = new ResourceManager(slow);
        using var first = manager.GetAssetHandle<string>(new("a"));
        using var second = manager.GetAssetHandle<string>(new("a"));
        using var leaving = new CancellationTokenSource();
        var (begun, waiting) = (first.LoadAsync(leaving.Token), second.LoadAsync());

        // Whoever began it leaves; the other still gets it.
        await leaving.CancelAsync();
        Assert.Null(await begun);
        // Single also proves that two handles for the same asset began only one load.
        slow.Loads.Single().SetResult("asset");
        Assert.Equal("asset", await waiting);
        Assert.Equal(LoadState.Loaded, second.State);

        // The first handle gave up its share by cancelling, so this one release is the last, and
        // both handles then count as released.
        second.Release();
        Assert.Equal(["asset"], slow.Released);
        Assert.Equal(LoadState.Released, first.State);
    }

    [Fact]
    public async Task AnAssetThatComesWhenNobodyWantsItAnyMoreIsReleasedAtOnce()
    {
        var slow = new SlowBackend();
        var manager = new ResourceManager(slow);
        var handle = manager.GetAssetHandle<string>(new("a"));
        var load = handle.LoadAsync();
        handle.Release();
        // The first load is still under way, so a second one begins and each has its own entry in
        // Loads.
        var again = handle.LoadAsync();
        slow.Loads[0].SetResult("late");
        Assert.Null(await load);
        // The late asset has no owner left, so it goes straight back to the backend, and its
        // caller gets null.
        Assert.Equal(["late"], slow.Released);

        slow.Loads[1].SetException(new InvalidOperationException("lost"));
        // A failed load returns null and leaves its exception in Error; only a disposed handle
        // throws.
        Assert.Null(await again);
        Assert.Equal((LoadState.Failed, "lost"), (handle.State, handle.Error!.Message));
        handle.Dispose();
        await Assert.ThrowsAsync<ObjectDisposedException>(() => handle.LoadAsync());
    }

    public void Dispose() => data.Dispose();

    Task<byte[]?> ITextureDownloader.DownloadAsync(string url, CancellationToken token)
    {
        var key = url.Split('/')[^1];
        asked.Add(key);
        return Task.FromResult(server[key] is { } text ? Encoding.UTF8.GetBytes(text) : null);
    }

    void Offer(string version, params (string Key, string Text)[] files)
    {
        foreach (var (key, text) in files)
            server[key] = text;
        // The hash is taken over the UTF-8 bytes that DownloadAsync sends. The length counts
        // characters, which is the same number for the ASCII texts used here.
        server["catalog.json"] = Json.Write(new RemoteCatalogue(version, [.. files.Select(file =>
            new RemoteFile(file.Key, file.Text.Length, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(file.Text))), []))]));
    }

    /// <summary>Answers when the test says so.</summary>
    sealed class SlowBackend : IResourceBackend
    {
        public List<TaskCompletionSource<object>> Loads { get; } = [];

        public List<object> Released { get; } = [];

        public Task<bool> UpdateCatalogsAsync(CancellationToken token) => Task.FromResult(false);

        public async Task<T> LoadAssetAsync<T>(AssetReference reference, IProgress<float>? progress, CancellationToken token)
            where T : class
        {
            Loads.Add(new());
            // Nothing is awaited between the adding and this line, so the last entry is the one
            // for this call.
            return (T)await Loads[^1].Task;
        }

        public Task DownloadDependenciesAsync(AssetReference reference, IProgress<float>? progress, CancellationToken token) => Task.CompletedTask;

        public void ReleaseAsset(object asset) => Released.Add(asset);
    }
}
