namespace Game.Content;

/// <summary>Pictures by their address: from the cache, else from the network, once for all who ask.</summary>
public interface IWebImagesService
{
    /// <summary>What is there now; a missing picture is fetched for the next time.</summary>
    Sprite? GetSprite(string? url);

    /// <summary>Null when the picture cannot be had, or when the caller has stopped waiting.</summary>
    Task<Sprite?> GetSpriteAsync(string? url, CancellationToken token = default);
}

public sealed class WebImagesService(IImageCache cache, ITextureDownloader downloader) : IWebImagesService
{
    readonly Dictionary<string, Download> activeDownloads = [];

    public Sprite? GetSprite(string? url)
    {
        if (url is null)
            return null;
        if (cache.Find(url) is { } sprite)
            return sprite;
        DownloadSprite(url, CancellationToken.None).Forget();
        return null;
    }

    public async Task<Sprite?> GetSpriteAsync(string? url, CancellationToken token)
    {
        if (url is null)
            return null;
        return cache.Find(url) ?? await DownloadSprite(url, token);
    }

    async Task<Sprite?> DownloadSprite(string url, CancellationToken token)
    {
        if (!activeDownloads.TryGetValue(url, out var download))
        {
            activeDownloads[url] = download = new Download();
            InitiateDownload(url, download).Forget();
        }

        download.Waiters++;
        try
        {
            return await download.Result.Task.WaitAsync(token);
        }
        catch (OperationCanceledException)
        {
            if (--download.Waiters == 0 && End(url, download))
                download.Cancellation.Cancel();
            return null;
        }
    }

    async Task InitiateDownload(string url, Download download)
    {
        Sprite? sprite = null;
        try
        {
            var file = await downloader.DownloadAsync(url, download.Cancellation.Token);
            if (file is not null && !download.Cancellation.IsCancellationRequested)
            {
                // Decoding takes longer than a frame has.
                if (await Task.Run(() => Texture.Decode(file)) is { } texture)
                    cache.Store(url, sprite = new Sprite(texture), file);
                else
                    Debug.LogWarning("There is no picture behind " + url);
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Debug.LogError($"Image download failed {url}: {failure.Message}");
        }

        End(url, download);
        download.Result.SetResult(sprite);
    }

    // A newer download of the same address goes on.
    bool End(string url, Download download) =>
        activeDownloads.GetValueOrDefault(url) == download && activeDownloads.Remove(url);

    sealed class Download
    {
        public TaskCompletionSource<Sprite?> Result { get; } = new();
        public CancellationTokenSource Cancellation { get; } = new();
        public int Waiters { get; set; }
    }
}
