namespace Game.Tutorial;

public interface ITutorialDownloadService
{
    /// <summary>The file behind an address as text; null when it cannot be had.</summary>
    Task<string?> DownloadText(string address, CancellationToken token);

    /// <summary>Keeps the video in this profile's folder and answers its path; null when it cannot be had, or comes no further.</summary>
    Task<string?> DownloadVideo(string address, CancellationToken token);

    /// <summary>Removes the video once it has been seen, or will not be.</summary>
    void DeleteVideo();
}

/// <summary>Fetches the recorded match. A download that makes no progress for 10 s has failed.</summary>
public sealed class TutorialDownloadService : ITutorialDownloadService
{
    const int BufferSize = 64 * 1024, LongestText = 1024 * 1024, LargestVideo = 64 * 1024 * 1024;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    static readonly HttpClient http = Network.NewClient(Timeout.InfiniteTimeSpan);

    static string VideoPath => Path.Combine(Application.DataFolder, "tutorial.mp4");

    public async Task<string?> DownloadText(string address, CancellationToken token)
    {
        using var text = new MemoryStream();
        return await Download(address, text, LongestText, token) ? System.Text.Encoding.UTF8.GetString(text.ToArray()) : null;
    }

    // Beside the frame loop, which would take up only a little of it in each frame.
    public Task<string?> DownloadVideo(string address, CancellationToken token) => Task.Run(
        async () =>
        {
            var path = VideoPath;
            var unfinished = path + ".part";
            try
            {
                bool isWhole;
                await using (var file = File.Create(unfinished))
                    isWhole = await Download(address, file, LargestVideo, token);
                if (!isWhole)
                    return null;
                File.Move(unfinished, path, overwrite: true);
            }
            finally
            {
                File.Delete(unfinished);
            }

            // It may have come in just after it was removed.
            if (token.IsCancellationRequested)
                DeleteVideo();
            return path;
        },
        token);

    public void DeleteVideo() => File.Delete(VideoPath);

    static async Task<bool> Download(string address, Stream target, int limit, CancellationToken token)
    {
        using var stalled = new CancellationTokenSource(Patience, Clock.Real);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(stalled.Token, token);
        try
        {
            using var answer = await http.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, either.Token);
            answer.EnsureSuccessStatusCode();
            await using var content = await answer.Content.ReadAsStreamAsync(either.Token);
            var buffer = new byte[BufferSize];
            for (var total = 0; await content.ReadAsync(buffer, either.Token) is var read and > 0; stalled.CancelAfter(Patience))
            {
                if ((total += read) > limit)
                    throw new HttpRequestException("The file is too large.");
                await target.WriteAsync(buffer.AsMemory(0, read), either.Token);
            }

            return true;
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            Debug.LogError($"[TutorialDownloadService] Failed to download {address}: {failure.Message}");
            return false;
        }
    }
}
