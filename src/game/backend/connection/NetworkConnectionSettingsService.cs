/*
 * Follows one remote setting and replaces Current with a new object for each text that can be
 * read. Whoever asks for Current each time sees the change; an object taken earlier keeps its old
 * values.
 */
namespace Game.Backend;

public interface INetworkConnectionSettingsService
{
    NetworkConnectionSettings Current { get; }
}

/// <summary>The settings as remotely configured; an unusable value changes nothing.</summary>
public sealed class NetworkConnectionSettingsService : INetworkConnectionSettingsService, IDisposable
{
    const string RemoteKey = "network_connection_settings";

    readonly RemoteSetting setting;

    public NetworkConnectionSettingsService(IRemoteConfig remoteConfig) => setting = new(remoteConfig, RemoteKey, Apply);

    public NetworkConnectionSettings Current { get; private set; } = NetworkConnectionSettings.Default;

    public void Dispose() => setting.Dispose();

    void Apply(string value)
    {
        // Fields missing in the text go back to Default, not to what Current held before. The JSON
        // word null can be read but gives no settings, so it ends in the warning.
        if (SafeJsonSerializer.TryDeserialize<NetworkConnectionSettingsDto>(value, out var settings) && settings is not null)
            Current = new NetworkConnectionSettings(settings);
        else
            Debug.LogWarning($"[NetworkConnectionSettings] Invalid {RemoteKey} value: {value}. Keeping current settings.");
    }
}
