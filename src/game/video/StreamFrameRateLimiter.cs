namespace Game.Video;

public interface IStreamFrameRateLimiter
{
    /// <summary>Keeps the app's frame rate down to that of the streams until the answer is disposed.</summary>
    IDisposable Acquire();
}

/// <summary>The first hold lowers the frame rate, the last release puts it back.</summary>
public sealed class StreamFrameRateLimiter(IStreamSettingsProvider settings) : IStreamFrameRateLimiter
{
    int holders;
    int? restoreRate;

    public IDisposable Acquire()
    {
        if (holders++ == 0)
            Cap();
        return new Handle(this);
    }

    void Cap()
    {
        int cap = settings.Current.FrameRateCap, current = Application.FrameRate;
        if (cap < 1 || current >= 1 && current <= cap)
            return;
        restoreRate = current;
        Application.FrameRate = cap;
        Debug.Log($"[Stream] frame rate capped at {cap} fps while streaming (was {current})");
    }

    void Release()
    {
        if (--holders > 0 || restoreRate is not { } rate)
            return;
        restoreRate = null;
        Application.FrameRate = rate;
    }

    sealed class Handle(StreamFrameRateLimiter owner) : IDisposable
    {
        StreamFrameRateLimiter? owner = owner;

        public void Dispose()
        {
            owner?.Release();
            owner = null;
        }
    }
}
