/*
 * Stands in for a stream connection so that a test decides when each event comes. The code under
 * test subscribes and calls Restart or Dispose, which are recorded, while the test calls the other
 * methods to raise the events by hand.
 */
namespace Game.Tests.Video;

/// <summary>A transport whose events the test raises.</summary>
sealed class FakeConnection(StreamMode mode) : IStreamConnection
{
    public event Action? OnRestarting;
    public event Action? OnConnected;
    public event Action? OnReady;
    public event Action<string>? OnUnavailable;
    public event Action<Texture>? OnVideoFrame;
    public event Action<StreamMode>? OnModeChanged;
    public event Action<StreamStatsSample>? OnStats;

    public StreamMode ActiveMode { get; private set; } = mode;
    public double StillSeconds => 0;
    public bool IsDisposed { get; private set; }
    public int Restarts { get; private set; }

    public void Restart()
    {
        Restarts++;
        OnRestarting?.Invoke();
    }

    public void Update()
    {
    }

    public void Dispose() => IsDisposed = true;

    /// <summary>
    /// Raises the same event as Restart but leaves Restarts alone, which therefore counts only the
    /// restarts that were asked for.
    /// </summary>
    public void RestartItself() => OnRestarting?.Invoke();

    /// <summary>
    /// Raises the events in the order connected, ready, frame. The texture is disposed on return,
    /// so handlers can use it only during the call.
    /// </summary>
    public void ShowPicture()
    {
        using var texture = new Texture(1, 1);
        OnConnected?.Invoke();
        OnReady?.Invoke();
        OnVideoFrame?.Invoke(texture);
    }

    public void Measure(StreamStatsSample sample) => OnStats?.Invoke(sample);

    public void GiveUp(string reason) => OnUnavailable?.Invoke(reason);

    public void ChangeMode(StreamMode mode)
    {
        // Set before the event, so a handler that reads ActiveMode sees the new mode.
        ActiveMode = mode;
        OnModeChanged?.Invoke(mode);
    }
}
