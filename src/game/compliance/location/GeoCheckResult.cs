/*
 * Describes how a location check ended, with a factory for each kind so that only fitting details
 * are filled in.
 */
namespace Game.Compliance;

public enum GeoCheckResultKind
{
    Passed,
    Failed,
    PermissionRequired,
    /// <summary>
    /// Also stands for a shared check that ended without any result.
    /// </summary>
    Cancelled,
    /// <summary>
    /// Comes after the player has been shown a message, whereas Failed is returned without one.
    /// </summary>
    ValidationError,
}

/// <summary>How a check of the player's whereabouts ended.</summary>
public sealed record GeoCheckResult(GeoCheckResultKind Kind, string? Reason = null, int SdkErrorCode = 0)
{
    public bool IsPassed => Kind == GeoCheckResultKind.Passed;

    public static GeoCheckResult Passed() => new(GeoCheckResultKind.Passed);

    /// <summary>
    /// Takes the code first, while the constructor takes the message first.
    /// </summary>
    public static GeoCheckResult Failed(int code, string? message) => new(GeoCheckResultKind.Failed, message, code);

    public static GeoCheckResult PermissionRequired(string? reason) => new(GeoCheckResultKind.PermissionRequired, reason);

    public static GeoCheckResult Cancelled() => new(GeoCheckResultKind.Cancelled);

    public static GeoCheckResult ValidationError(string? reason) => new(GeoCheckResultKind.ValidationError, reason);
}
