/*
 * Serves settings as text, each key from the last successful fetch or else from the built-in
 * defaults. InitializeAsync opens the status gate and makes the first fetch;
 * HostedServicesCoreRunner calls BringOnlineAsync later to refresh. Readers wait for the gate, not
 * for the fetch, so an early one may get a default.
 */
using System.Globalization;

namespace Game.Platform;

public sealed class HostedRemoteConfig : IRemoteConfig
{
    static readonly TimeSpan ConfigCache = TimeSpan.FromMinutes(5);

    Dictionary<string, string> fetched = [];
    double? fetchedAt;

    public static HostedRemoteConfig Instance { get; internal set; } = new();

    public event Action? OnConfigFetched;

    public RcStatus RcStatus { get; private set; }

    /// <summary>
    /// Compares by enum order, so Fetching and FetchingError count as ready too and a refresh does
    /// not hold up readers.
    /// </summary>
    public bool IsReady => HostedServicesCore.Instance.IsReady && RcStatus >= RcStatus.DefaultsSet;

    public RemoteValue? this[string key] =>
        fetched.TryGetValue(key, out var text) ? new(text, IsFetched: true)
        : RemoteConfigDefaults.Defaults.TryGetValue(key, out text) ? new(text, IsFetched: false)
        : null;

    public async Task<string> GetStringAsync(string key)
    {
        await Wait.Until(() => IsReady);
        var value = this[key] ?? throw new InvalidOperationException($"RC value requested for key: {key} and no value found in the defaults.");
        Debug.Log($"[RemoteConfig] for key: {key} fetched: {value.Text}");
        return value.Text;
    }

    public async Task<long> GetLongAsync(string key) => long.Parse(await GetStringAsync(key), CultureInfo.InvariantCulture);

    internal Task InitializeAsync()
    {
        RcStatus = RcStatus.DefaultsSet;
        return BringOnlineAsync();
    }

    /// <summary>Fetches the values anew unless they are younger than five minutes.</summary>
    internal async Task BringOnlineAsync()
    {
        if (RcStatus < RcStatus.DefaultsSet)
            return;
        RcStatus = RcStatus.Fetching;
        try
        {
            // Clock.Now counts seconds: with a fetch at 100, a call at 399 keeps the values and
            // one at 400 fetches.
            if (fetchedAt is not { } time || Clock.Now - time >= ConfigCache.TotalSeconds)
            {
                // Replaces the whole table, so a key missing from the answer falls back to its
                // default. The time is set only afterwards; a failed fetch leaves it alone and the
                // next call tries again.
                fetched = (await HostedConnection.CallAsync<Answer>(HttpMethod.Get, "config"))!.Values;
                fetchedAt = Clock.Now;
            }
            RcStatus = RcStatus.Fetched;
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"[RemoteConfig] The values could not be fetched, the former ones stay: {failure.Message}");
            RcStatus = RcStatus.FetchingError;
        }
        OnConfigFetched?.Invoke();
    }

    sealed record Answer(Dictionary<string, string> Values);
}
