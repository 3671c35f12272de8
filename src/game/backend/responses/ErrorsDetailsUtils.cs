/*
 * Finds and builds the "reason" entry of error details, with null details read as no reason at
 * all.
 */
namespace Game.Backend;

public static class ErrorsDetailsUtils
{
    public const string ReasonKey = "reason";

    public static bool TryGetReason(ErrorsDetails? details, out string? reason, bool first = true)
    {
        reason = null;
        return details is not null && details.TryGetDetail(ReasonKey, out reason, first);
    }

    public static bool TryGetReasons(ErrorsDetails? details, out IReadOnlyList<string?> reasons)
    {
        reasons = [];
        return details is not null && details.TryGetDetails(ReasonKey, out reasons);
    }

    /// <summary>
    /// Empty text gives null rather than a map with an empty entry, and AddDetails skips null
    /// details.
    /// </summary>
    public static Dictionary<string, object?>? FromReason(string? reason) =>
        string.IsNullOrEmpty(reason) ? null : new() { [ReasonKey] = reason };
}
