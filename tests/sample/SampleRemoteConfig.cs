/// <summary>The app's own defaults, or the same value for every key; null fails, as a key without any value does.</summary>
sealed class SampleRemoteConfig : IRemoteConfig
{
    Func<string, string?> values = RemoteConfigDefaults.Defaults.GetValueOrDefault;

    public event Action? OnConfigFetched;

    public string? Value { set => values = _ => value; }

    public RcStatus RcStatus => RcStatus.Fetched;

    public bool IsReady => true;

    public RemoteValue? this[string key] => values(key) is { } value ? new(value, IsFetched: true) : null;

    public Task<string> GetStringAsync(string key) => this[key] is { } value ? Task.FromResult(value.Text) : Task.FromException<string>(new InvalidOperationException(key));

    public async Task<long> GetLongAsync(string key) => long.Parse(await GetStringAsync(key));

    public void Fetch() => OnConfigFetched?.Invoke();
}
