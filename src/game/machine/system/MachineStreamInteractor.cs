using Media;

namespace Game.Machines.MachineSystem;

/// <summary>Keeps a machine's picture on the screen.</summary>
public sealed class MachineStreamInteractor(IStreamConnectionFactory connections, IStreamFrameRateLimiter frameRateLimiter)
{
    /// <summary>A picture that has stood still for so long is no hitch any more.</summary>
    const double LongestHitch = 1.5;

    IStreamConnection? connection;
    IDisposable? frameRateCap;
    StreamView view = null!;
    Action? resume;

    /// <summary>The picture was lost for good, for the reason given.</summary>
    public event Action<string>? StreamUnavailable;

    public void Start(StreamView streamView, MachineStreamModel stream, Func<string?> matchId)
    {
        view = streamView;
        connection = connections.Create(stream, matchId);
        connection.OnRestarting += view.ShowLoading;
        connection.OnVideoFrame += view.PassTexture;
        connection.OnReady += Resume;
        connection.OnUnavailable += GiveUp;
        view.OnUpdateAction = Watch;
        frameRateCap = frameRateLimiter.Acquire();
        connection.Restart();
    }

    /// <summary>Begins the picture anew.</summary>
    /// <param name="seen">Runs when there is something to see again, or nothing more to wait for.</param>
    public void Restart(Action? seen = null)
    {
        // Whoever waits for the picture already still does.
        resume = seen ?? resume;
        connection?.Restart();
    }

    public void Stop()
    {
        if (connection is null)
            return;
        view.OnUpdateAction = null;
        connection.OnRestarting -= view.ShowLoading;
        connection.OnVideoFrame -= view.PassTexture;
        connection.OnReady -= Resume;
        connection.OnUnavailable -= GiveUp;
        connection.Dispose();
        connection = null;
        frameRateCap?.Dispose();
        resume = null;
    }

    void Watch()
    {
        connection!.Update();
        // Its end may have come with the update.
        view.ShowStill(connection?.StillSeconds >= LongestHitch);
    }

    void Resume()
    {
        var seen = resume;
        resume = null;
        seen?.Invoke();
    }

    void GiveUp(string reason)
    {
        Debug.LogError("Stream failed after retries: " + reason);
        var isMissing = GStreamer.MissingForReceiving is not null;
        view.ShowText(isMissing ? LocKeys.Machine.VideoMissing : LocKeys.Machine.StreamLost);
        if (!isMissing)
            StreamUnavailable?.Invoke(reason);
        Resume();
    }
}
