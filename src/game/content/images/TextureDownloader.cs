/*
 * Fetches the encoded bytes of a picture over HTTP; WebImagesService decodes and caches them.
 */
namespace Game.Content;

public interface ITextureDownloader
{
    /// <summary>The file behind an address, or null with a word in the log.</summary>
    Task<byte[]?> DownloadAsync(string url, CancellationToken token);
}

public sealed class TextureDownloader : ITextureDownloader
{
    const int TimeoutSeconds = 20;
    /// <summary>
    /// In bytes, 32 MiB. A larger response makes the request throw, which DownloadAsync turns into
    /// null.
    /// </summary>
    const int LargestFile = 32 * 1024 * 1024;

    readonly HttpClient http;

    public TextureDownloader()
        : this(Network.NewClient(TimeSpan.FromSeconds(TimeoutSeconds)))
    {
    }

    internal TextureDownloader(HttpClient client)
    {
        http = client;
        http.MaxResponseContentBufferSize = LargestFile;
    }

    public async Task<byte[]?> DownloadAsync(string url, CancellationToken token)
    {
        try
        {
            // A timeout throws a cancellation too, but leaves the token untouched, so it is logged
            // and gives null. After the caller's own cancellation the exception passes through.
            return await http.GetByteArrayAsync(url, token);
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogWarning($"Failed to download texture from link:\n{url}\nwith error: {failure.Message}");
            return null;
        }
    }
}
