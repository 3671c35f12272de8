using Game.Platform;

namespace Game.Tests.Backend;

/// <summary>Gives every key the same value; null fails, as a key without any value does.</summary>
internal sealed class TestRemoteConfig : IRemoteConfig
{
    public event Action? OnConfigFetched;

    public string? Value { get; set; } = "{}";

    public RcStatus RcStatus => RcStatus.Fetched;

    public bool IsReady => true;

    public RemoteValue? this[string key] => Value is null ? null : new(Value, IsFetched: true);

    public Task<string> GetStringAsync(string key) => Value is null ? Task.FromException<string>(new InvalidOperationException(key)) : Task.FromResult(Value);

    public Task<long> GetLongAsync(string key) => throw new NotSupportedException();

    public void Fetch() => OnConfigFetched?.Invoke();
}
