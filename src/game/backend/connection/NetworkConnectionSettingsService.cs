using Engine;
using Game.Platform;
using Game.Ui;

namespace Game.Backend;

/// <summary>Follows the remote configuration; an unreadable value changes nothing.</summary>
public sealed class NetworkConnectionSettingsService : INetworkConnectionSettingsService, IDisposable
{
    const string RemoteKey = "network_connection_settings";

    readonly IRemoteConfig remoteConfig;

    public NetworkConnectionSettingsService(IRemoteConfig remoteConfig)
    {
        this.remoteConfig = remoteConfig;
        remoteConfig.OnConfigFetched += Read;
        Read();
    }

    public NetworkConnectionSettings Current { get; private set; } = NetworkConnectionSettings.Default;

    public void Dispose() => remoteConfig.OnConfigFetched -= Read;

    void Read() => ReadAsync().Forget();

    async Task ReadAsync()
    {
        var value = await remoteConfig.GetStringAsync(RemoteKey);
        if (SafeJsonSerializer.TryDeserialize<NetworkConnectionSettingsDto>(value, out var dto) && dto != null) Current = new NetworkConnectionSettings(dto);
        else Debug.LogWarning($"[NetworkConnectionSettings] Invalid network_connection_settings value: {value}. Keeping current settings.");
    }
}
