using Engine;

namespace Game.Video;

/// <summary>The first hold lowers the frame rate, the last release puts it back.</summary>
public sealed class StreamFrameRateLimiter(IStreamSettingsProvider settings) : IStreamFrameRateLimiter
{
    int _holders;
    int? _restoreRate;

    public IDisposable Acquire()
    {
        if (_holders++ == 0)
            Cap();
        return new Handle(this);
    }

    void Cap()
    {
        int cap = settings.Current.FrameRateCap, current = Application.FrameRate;
        if (cap < 1 || current >= 1 && current <= cap)
            return;
        _restoreRate = current;
        Application.FrameRate = cap;
        Debug.Log($"[Stream] frame rate capped at {cap} fps while streaming (was {current})");
    }

    void Release()
    {
        if (--_holders > 0 || _restoreRate is not { } rate)
            return;
        _restoreRate = null;
        Application.FrameRate = rate;
    }

    sealed class Handle(StreamFrameRateLimiter owner) : IDisposable
    {
        StreamFrameRateLimiter? _owner = owner;

        public void Dispose()
        {
            _owner?.Release();
            _owner = null;
        }
    }
}
