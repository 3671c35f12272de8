namespace Game.Platform;

/// <summary>The address under which push messages reach this device.</summary>
public interface IPushTokenProvider
{
    event Action<string>? TokenChanged;

    string? Token { get; }

    /// <summary>Waits while a token is on its way, up to the time-out; null when none came.</summary>
    Task<string?> GetTokenAsync(TimeSpan timeout, CancellationToken cancellation = default);
}
