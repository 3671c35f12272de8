using Engine;
using Game.Platform;
using Game.Ui;

namespace Game.Backend;

/// <summary>Reads the settings again whenever the remote configuration has been fetched; an unusable value changes nothing.</summary>
public sealed class NetworkConnectionSettingsService : INetworkConnectionSettingsService, IDisposable
{
    const string RemoteKey = "network_connection_settings";

    readonly IRemoteConfig remoteConfig;

    public NetworkConnectionSettingsService(IRemoteConfig remoteConfig)
    {
        this.remoteConfig = remoteConfig;
        this.remoteConfig.OnConfigFetched += Read;
        Read();
    }

    public NetworkConnectionSettings Current { get; private set; } = NetworkConnectionSettings.Default;

    public void Dispose() => remoteConfig.OnConfigFetched -= Read;

    void Read() => ReadAsync().Forget();

    async Task ReadAsync()
    {
        string value;
        try
        {
            value = await remoteConfig.GetStringAsync(RemoteKey);
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"[NetworkConnectionSettings] Failed to read {RemoteKey} from RC. {failure}");
            return;
        }

        if (SafeJsonSerializer.TryDeserialize<NetworkConnectionSettingsDto>(value, out var settings) && settings is not null)
            Current = new NetworkConnectionSettings(settings);
        else
            Debug.LogWarning($"[NetworkConnectionSettings] Invalid network_connection_settings value: {value}. Keeping current settings.");
    }
}
