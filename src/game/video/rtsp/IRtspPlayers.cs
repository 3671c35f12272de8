namespace Game.Video;

/// <summary>A library that plays RTSP.</summary>
public interface IRtspPlayers
{
    /// <summary>Why it can't play here, or null.</summary>
    string? UnavailableReason { get; }

    /// <param name="options">As libVLC names them.</param>
    IRtspPlayer? TryStart(string url, IReadOnlyList<string> options, MainThreadQueue queue, bool verbose, out string? error);

    /// <summary>The decoder's name for the statistics.</summary>
    string DescribeDecoder(IReadOnlyList<string> options);

    /// <summary>What the library has said since the last call; null when it keeps no log.</summary>
    string? DrainLog();
}
