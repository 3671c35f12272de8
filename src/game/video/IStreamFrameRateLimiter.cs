namespace Game.Video;

public interface IStreamFrameRateLimiter
{
    /// <summary>Keeps the app's frame rate down to that of the streams until the answer is disposed.</summary>
    IDisposable Acquire();
}
