/*
 * Sorts the running app into a VersionState by comparing its version with two bounds from the
 * start-up configuration. The required bound is tested before the recommended one, so an app below
 * both gets HardUpdate. An answer without version data gives None, not UpToDate.
 */
using System.Globalization;

namespace Game.Session;

public interface IVersioningService
{
    Task<VersionResult> CheckVersion(CancellationToken token = default);
}

/// <summary>Compares the app's version with the bounds of the back end's start-up configuration.</summary>
public sealed class VersioningService(IPublicResource publicResource, Func<string> currentVersion) : IVersioningService
{
    public VersioningService(IPublicResource publicResource)
        : this(publicResource, AppVersion.Get)
    {
    }

    /// <summary>Four numbers; what is missing or no number counts as 0.</summary>
    public static Version ParseVersion(string text)
    {
        var pieces = text.Split('.');
        return new Version(At(0), At(1), At(2), At(3));

        int At(int i) => i < pieces.Length && int.TryParse(pieces[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Math.Max(0, number) : 0;
    }

    public async Task<VersionResult> CheckVersion(CancellationToken token)
    {
        var current = ParseVersion(currentVersion());
        var wanted = (await publicResource.GetStartupConfig(token)).Data?.AppVersion;
        if (wanted is null)
            return new VersionResult(VersionState.None, current);
        if (IsBelow(wanted.MinSupportedVersion, out var bound))
            return new VersionResult(VersionState.HardUpdate, current, bound, wanted.StoreUrl);
        return IsBelow(wanted.MinRecommendedVersion, out bound)
            ? new VersionResult(VersionState.SoftUpdate, current, bound, wanted.StoreUrl, wanted.SoftUpdateInterval)
            : new VersionResult(VersionState.UpToDate, current);

        bool IsBelow(string text, out Version bound)
        {
            bound = ParseVersion(text);
            // The comparison is strict: an app at 1.4.0 meets the bound "1.4" and misses "1.4.1".
            return text.Length > 0 && current < bound;
        }
    }
}
