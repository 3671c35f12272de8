using Engine;

namespace Game.Backend;

/// <summary>The signal bars on the screen.</summary>
public interface INetworkStatusView
{
    void UpdateVisuals(int activeBars);
}

public interface INetworkStatusController
{
    bool CanPlay();

    /// <summary>Measures once, now, and says whether the line will do.</summary>
    Task<bool> RefreshAsync(CancellationToken token);

    /// <summary>Keeps measuring until the token ends.</summary>
    void StartNetworkLoop(CancellationToken token);
}

/// <summary>Turns the median of the last pings into signal bars.</summary>
public sealed class NetworkStatusController(
    INetworkStatusView view,
    IPingProvider pingProvider,
    INetworkConnectionSettingsService settingsService) : INetworkStatusController
{
    private readonly List<int> _pingHistory = [];
    private int _activeBars;
    private bool _hasSample;

    private NetworkConnectionSettings Settings => settingsService.Current;

    // Nobody is kept out before anything has been measured.
    public bool CanPlay() => !_hasSample || _activeBars >= Settings.MinBarsToPlay;

    public async Task<bool> RefreshAsync(CancellationToken token)
    {
        await PingAsync(token);
        return CanPlay();
    }

    public void StartNetworkLoop(CancellationToken token) => RunAsync(token).Forget();

    private async Task RunAsync(CancellationToken token)
    {
        view.UpdateVisuals(0);
        while (true)
        {
            await PingAsync(token);
            await Wait.Seconds(Settings.PingIntervalSeconds, token);
        }
    }

    private async Task PingAsync(CancellationToken token)
    {
        _pingHistory.Add(await pingProvider.GetPingAsync(Settings.PingTimeoutSeconds, token));
        _pingHistory.RemoveRange(0, Math.Max(0, _pingHistory.Count - Settings.SampleWindow));
        _activeBars = BarsFor(Median());
        _hasSample = true;
        view.UpdateVisuals(_activeBars);
    }

    private int Median()
    {
        var sorted = _pingHistory.Order().ToArray();
        var middle = sorted.Length / 2;
        return sorted.Length % 2 == 1 ? sorted[middle] : (sorted[middle - 1] + sorted[middle]) / 2;
    }

    private int BarsFor(int ping)
    {
        var third = Settings.MaxAcceptablePingMs / 3f;
        return ping > Settings.MaxAcceptablePingMs ? 0
            : ping <= third ? 3
            : ping <= 2 * third ? 2
            : 1;
    }
}
