namespace Game.Platform;

/// <summary>Settings that can be changed without a new version of the app.</summary>
public interface IRemoteConfig
{
    /// <summary>After every attempt to fetch, also a failed one.</summary>
    event Action? OnConfigFetched;

    RcStatus RcStatus { get; }

    bool IsReady { get; }

    /// <summary>The value of a key as it is now, without waiting; null when there is none.</summary>
    RemoteValue? this[string key] { get; }

    /// <summary>Waits until the defaults are in place. Fails for a key that has neither a fetched value nor a default.</summary>
    Task<string> GetStringAsync(string key);

    Task<long> GetLongAsync(string key);
}
