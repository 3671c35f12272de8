/*
 * Holds the limits for measuring the connection and judging it. The main constructor brings each
 * number into a usable range, and the one for remote values fills the gaps from Default and then
 * goes through the same limits. The properties have no setters, so new settings mean a new object.
 */
namespace Game.Backend;

public sealed record NetworkConnectionSettings
{
    /// <summary>
    /// The view takes its number of bars from here, but BarsFor and the view's colours name the
    /// levels up to 3 themselves and must change along with it.
    /// </summary>
    public const int MaxBars = 3;

    /// <summary>
    /// In order: check off, 500 ms, 2 bars, 2 s between pings, 2 s time-out, 5 samples.
    /// </summary>
    public static readonly NetworkConnectionSettings Default = new(false, 500, 2, 2, 2, 5);

    public NetworkConnectionSettings(
        bool reachabilityCheckEnabled, int maxAcceptablePingMs, int minBarsToPlay, float pingIntervalSeconds, int pingTimeoutSeconds, int sampleWindow)
    {
        ReachabilityCheckEnabled = reachabilityCheckEnabled;
        MaxAcceptablePingMs = Math.Max(1, maxAcceptablePingMs);
        // With 0 bars CanPlay is always true; a 7 becomes 3, since more could never be reached.
        MinBarsToPlay = Math.Clamp(minBarsToPlay, 0, MaxBars);
        // Keeps the measuring loop from running without a pause on zero or a negative number.
        PingIntervalSeconds = Math.Max(0.5f, pingIntervalSeconds);
        PingTimeoutSeconds = Math.Max(1, pingTimeoutSeconds);
        // The median needs at least one sample; an empty history would make it read outside its
        // array.
        SampleWindow = Math.Max(1, sampleWindow);
    }

    /// <summary>
    /// Only missing values get the default. A time-out sent as 0 is a value and becomes 1, not 2.
    /// </summary>
    public NetworkConnectionSettings(NetworkConnectionSettingsDto? dto)
        : this(
            dto?.ReachabilityCheckEnabled ?? Default.ReachabilityCheckEnabled,
            dto?.MaxAcceptablePingMs ?? Default.MaxAcceptablePingMs,
            dto?.MinBarsToPlay ?? Default.MinBarsToPlay,
            dto?.PingIntervalSeconds ?? Default.PingIntervalSeconds,
            dto?.PingTimeoutSeconds ?? Default.PingTimeoutSeconds,
            dto?.SampleWindow ?? Default.SampleWindow)
    {
    }

    /// <summary>Hold requests while the device has no network.</summary>
    public bool ReachabilityCheckEnabled { get; }

    /// <summary>Above this the connection counts as unusable.</summary>
    public int MaxAcceptablePingMs { get; }

    public int MinBarsToPlay { get; }
    public float PingIntervalSeconds { get; }
    public int PingTimeoutSeconds { get; }

    /// <summary>Recent pings kept for the median.</summary>
    public int SampleWindow { get; }
}

/// <summary>The settings as the remote configuration sends them; whatever is missing keeps its default.</summary>
public sealed class NetworkConnectionSettingsDto
{
    public bool? ReachabilityCheckEnabled { get; init; }

    public int? MaxAcceptablePingMs { get; init; }

    public int? MinBarsToPlay { get; init; }

    public float? PingIntervalSeconds { get; init; }

    public int? PingTimeoutSeconds { get; init; }

    public int? SampleWindow { get; init; }
}
