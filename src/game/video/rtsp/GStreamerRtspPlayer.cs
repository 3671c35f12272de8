using Media;

namespace Game.Video;

sealed class GStreamerRtspPlayer(RtspReceiver receiver, MainThreadQueue queue) : IRtspPlayer
{
    bool _stopped;

    public event Action<string>? OnFailed;

    public bool IsHardwareDecoderLost => false;

    public bool TryReadFrame(FrameReader reader)
    {
        if (receiver.TakeError() is { } error)
        {
            queue.Enqueue(() =>
            {
                if (!_stopped)
                    OnFailed?.Invoke(error);
            });
        }
        return receiver.TryReadFrame(reader);
    }

    public void Stop(bool blocking)
    {
        _stopped = true;
        OnFailed = null;
        ValueTask closed = receiver.DisposeAsync();
        if (blocking)
            closed.AsTask().Wait();
    }
}
