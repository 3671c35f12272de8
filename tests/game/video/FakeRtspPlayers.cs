using Media;

namespace Game.Tests.Video;

/// <summary>A library for RTSP whose player the test plays.</summary>
sealed class FakeRtspPlayers : IRtspPlayers, IRtspPlayer
{
    int waiting;

    public event Action<string>? OnFailed;

    public string? UnavailableReason { get; init; }
    public bool IsHardwareDecoderLost { get; set; }
    public int Starts { get; private set; }
    public (int Width, int Height) Size { get; set; } = (4, 2);

    public void ReceiveFrame() => waiting++;

    public void Fail(string reason) => OnFailed?.Invoke(reason);

    public IRtspPlayer? TryStart(string url, IReadOnlyList<string> options, MainThreadQueue queue, bool verbose, out string? error)
    {
        Starts++;
        IsHardwareDecoderLost = false;
        error = null;
        return this;
    }

    public string DescribeDecoder(IReadOnlyList<string> options) => "fake";

    public string? DrainLog() => "E main: what the library said";

    public bool TryReadFrame(FrameReader reader)
    {
        if (waiting == 0)
            return false;
        waiting = 0;
        reader(new byte[Size.Width * Size.Height * 4], Size.Width, Size.Height);
        return true;
    }

    public void Stop(bool blocking) => OnFailed = null;
}
