namespace Game.Session;

public enum QuickReloginEnableResult
{
    Enabled,
    Cancelled,
    BiometricsUnavailable,
    NotAvailable,
    Failed,
}

/// <summary>Brings back a player whose session has ended by a finger or a face instead of the sign-in form.</summary>
public interface IQuickReloginService
{
    /// <summary>How the last try of this run ended, for whoever looks for a fault.</summary>
    string LastAttempt { get; }

    bool IsAvailable { get; }
    bool IsEnabled { get; }
    string BiometricName { get; }

    Task<bool> TryReloginAsync(CancellationToken token);

    /// <summary>Asks once after a sign-in whether the player wants this.</summary>
    Task OfferAsync(CancellationToken token);

    Task<QuickReloginEnableResult> EnableAsync(CancellationToken token);

    void Disable();
}
