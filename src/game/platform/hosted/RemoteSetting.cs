namespace Game.Platform;

/// <summary>Hands over a value of the remote configuration, now and after every fetch. One that cannot be read changes nothing.</summary>
public sealed class RemoteSetting : IDisposable
{
    readonly IRemoteConfig config;
    readonly string key;
    readonly Action<string> apply;

    public RemoteSetting(IRemoteConfig config, string key, Action<string> apply)
    {
        (this.config, this.key, this.apply) = (config, key, apply);
        config.OnConfigFetched += Read;
        Read();
    }

    public void Dispose() => config.OnConfigFetched -= Read;

    void Read() => ReadAsync().Forget();

    async Task ReadAsync()
    {
        string value;
        try
        {
            value = await config.GetStringAsync(key);
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"[RemoteConfig] {key} could not be read and stays as it is: {failure.Message}");
            return;
        }

        apply(value);
    }
}
