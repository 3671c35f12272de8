/*
 * Pings the server, keeps the latest results and turns their median into 0 to 3 bars for the view.
 * RefreshAsync measures once and StartNetworkLoop again and again; both go through PingAsync and
 * share the history and the bars. CanPlay compares the last number of bars with the settings.
 */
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
    /// <summary>
    /// In order of arrival, so the oldest are cut off at the front.
    /// </summary>
    readonly List<int> pingHistory = [];
    int activeBars;
    bool hasSample;

    NetworkConnectionSettings Settings => settingsService.Current;

    // Nobody is kept out before anything has been measured.
    public bool CanPlay() => !hasSample || activeBars >= Settings.MinBarsToPlay;

    public async Task<bool> RefreshAsync(CancellationToken token)
    {
        await PingAsync(token);
        return CanPlay();
    }

    public void StartNetworkLoop(CancellationToken token) => RunAsync(token).Forget();

    async Task RunAsync(CancellationToken token)
    {
        view.UpdateVisuals(0);
        while (true)
        {
            await PingAsync(token);
            // The settings are read in each round, so a new interval holds from the next pause on.
            // The loop has no exit but an exception, such as that of a cancelled token.
            await Wait.Seconds(Settings.PingIntervalSeconds, token);
        }
    }

    async Task PingAsync(CancellationToken token)
    {
        pingHistory.Add(await pingProvider.GetPingAsync(Settings.PingTimeoutSeconds, token));
        // Drops more than one when the window has shrunk: of 6 pings with a window of 2, the first
        // 4 go.
        pingHistory.RemoveRange(0, Math.Max(0, pingHistory.Count - Settings.SampleWindow));
        activeBars = BarsFor(Median());
        hasSample = true;
        view.UpdateVisuals(activeBars);
    }

    int Median()
    {
        var sorted = pingHistory.Order().ToArray();
        var middle = sorted.Length / 2;
        // An even count takes the mean of the middle two: 40, 60, 90 and 2000 give 75, so a single
        // failure hardly counts.
        return sorted.Length % 2 == 1 ? sorted[middle] : (sorted[middle - 1] + sorted[middle]) / 2;
    }

    int BarsFor(int ping)
    {
        // With 500 ms the steps lie near 167 and 333: 150 gives 3 bars, 300 gives 2, 450 gives 1
        // and 501 none.
        var third = Settings.MaxAcceptablePingMs / 3f;
        return ping > Settings.MaxAcceptablePingMs ? 0
            : ping <= third ? 3
            : ping <= 2 * third ? 2
            : 1;
    }
}
