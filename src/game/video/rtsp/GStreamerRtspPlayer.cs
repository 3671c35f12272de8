/*
 * Adapts a GStreamer receiver to the player interface; its errors are noticed only when a frame is
 * asked for.
 */
using Media;

namespace Game.Video;

sealed class GStreamerRtspPlayer(RtspReceiver receiver, MainThreadQueue queue) : IRtspPlayer
{
    bool stopped;

    public event Action<string>? OnFailed;

    public bool IsHardwareDecoderLost => false;

    public bool TryReadFrame(FrameReader reader)
    {
        if (receiver.TakeError() is { } error)
        {
            queue.Enqueue(() =>
            {
                // Looked at when the action runs, since Stop may come after it was queued.
                if (!stopped)
                    OnFailed?.Invoke(error);
            });
        }
        return receiver.TryReadFrame(reader);
    }

    public void Stop(bool blocking)
    {
        stopped = true;
        OnFailed = null;
        var closed = receiver.DisposeAsync();
        if (blocking)
            closed.AsTask().Wait();
    }
}
