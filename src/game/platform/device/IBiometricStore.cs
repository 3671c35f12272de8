namespace Game.Platform;

public enum BiometricAvailability
{
    Available,

    /// <summary>There is a sensor, but it knows no finger.</summary>
    NotEnrolled,
    Unavailable,

    /// <summary>After too many tries, for a while.</summary>
    LockedOut,
}

/// <summary>What the phone knows its owner by.</summary>
public enum BiometricKind
{
    None,
    TouchId,
    FaceId,

    /// <summary>The phone does not tell.</summary>
    Generic,
}

public enum BiometricResultCode
{
    Success,
    Cancelled,
    Failed,

    /// <summary>The sensor knows other fingers than when the secret was stored: it is lost.</summary>
    Invalidated,
    NotFound,
    Unavailable,
}

/// <param name="Value">What was read; null unless that succeeded.</param>
public readonly record struct BiometricResult(BiometricResultCode Code, string? Value = null)
{
    public bool Success => Code == BiometricResultCode.Success;
}

/// <summary>What the phone's prompt says in the app's name.</summary>
public sealed record BiometricPromptTexts(string Title, string Reason, string Cancel);

/// <summary>Small secrets that only the phone's owner can take out.</summary>
public interface IBiometricStore
{
    BiometricAvailability Availability { get; }

    BiometricKind Kind { get; }

    Task<BiometricResult> StoreAsync(string key, string value, BiometricPromptTexts texts, CancellationToken token);

    Task<BiometricResult> ReadAsync(string key, BiometricPromptTexts texts, CancellationToken token);

    /// <summary>Without a prompt.</summary>
    void Delete(string key);
}
