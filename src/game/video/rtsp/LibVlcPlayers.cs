/*
 * Offers libVLC playback behind IRtspPlayers by joining the shared instance of LibVlcRuntime, the
 * players and the log.
 */
namespace Game.Video;

public sealed class LibVlcPlayers : IRtspPlayers
{
    /// <summary>
    /// Asking may load the library and create the instance.
    /// </summary>
    public string? UnavailableReason => LibVlcRuntime.TryGetInstance(out _, out var error) ? null : error;

    public IRtspPlayer? TryStart(string url, IReadOnlyList<string> options, MainThreadQueue queue, bool verbose, out string? error)
    {
        // Set first, because the request for the instance may create it and attach the log.
        LibVlcLog.Verbose = verbose;
        return LibVlcRuntime.TryGetInstance(out var instance, out error) ? LibVlcPlayer.TryStart(instance, url, options, queue, out error) : null;
    }

    public string DescribeDecoder(IReadOnlyList<string> options) => RtspMediaOptions.DescribeDecoder(options);

    public string? DrainLog() => LibVlcLog.DrainRecent();
}
