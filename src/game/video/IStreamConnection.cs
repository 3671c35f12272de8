namespace Game.Video;

/// <summary>
/// One machine's video. It does nothing before the first <see cref="Restart"/>; from then on the owner calls <see cref="Update"/> every frame,
/// and <see cref="Restart"/> again whenever the app comes back to the foreground. Main loop only.
/// </summary>
public interface IStreamConnection : IDisposable
{
    /// <summary>A new session begins: what was shown is gone until <see cref="OnVideoFrame"/> comes again.</summary>
    event Action? OnRestarting;

    event Action? OnConnected;

    /// <summary>Pictures arrive, after a start, a restart or a return to the app. Raised before its <see cref="OnVideoFrame"/>.</summary>
    event Action? OnReady;

    /// <summary>The connection gave up, for the reason given; only <see cref="Restart"/> brings it back.</summary>
    event Action<string>? OnUnavailable;

    /// <summary>The texture that shows the video from now on. It changes in place.</summary>
    event Action<Texture>? OnVideoFrame;

    event Action<StreamMode>? OnModeChanged;

    /// <summary>About once a second.</summary>
    event Action<StreamStatsSample>? OnStats;

    StreamMode ActiveMode { get; }

    /// <summary>How long the picture has stood still; 0 while there is none. A camera sends new ones even of a claw at rest.</summary>
    double StillSeconds { get; }

    void Restart();

    void Update();
}
