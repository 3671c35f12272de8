/*
 * Decides whether an optional update may be offered again, and keeps the time and version of the
 * last offer in the preferences. The policy reads no storage and no clock: the stored values and
 * the current UTC time have to be passed in.
 */
using System.Globalization;

namespace Game.Session;

/// <summary>Whether the invitation to update may show again.</summary>
public static class SoftUpdatePromptPolicy
{
    /// <summary>
    /// One true condition is enough. With an interval of 24 hours, an offer of 1.2 shown 23 hours
    /// ago stays hidden while 1.2 is recommended, but shows at once for 1.3.
    /// </summary>
    public static bool ShouldShow(DateTime? lastShownUtc, string? lastVersion, string? recommendedVersion, TimeSpan interval, DateTime nowUtc) =>
        interval <= TimeSpan.Zero
        || lastShownUtc is not { } shown
        || lastVersion != recommendedVersion
        || shown > nowUtc // the clock has gone back
        || nowUtc - shown >= interval;
}

public interface ISoftUpdatePromptStorage
{
    DateTime? LastShownUtc { get; }

    string? LastShownVersion { get; }

    void MarkShown(string? recommendedVersion, DateTime shownUtc);

    void Reset();
}

/// <summary>Remembers the last invitation across starts.</summary>
public sealed class SoftUpdatePromptStorage : ISoftUpdatePromptStorage
{
    const string TicksKey = "SoftUpdatePromptStorage_LastShownUtcTicks", VersionKey = "SoftUpdatePromptStorage_LastShownVersion";

    /// <summary>
    /// Ticks that are missing, unreadable or outside DateTime's range, for which the constructor
    /// would throw, become null, and the policy takes null as never shown.
    /// </summary>
    public DateTime? LastShownUtc =>
        long.TryParse(Preferences.GetString(TicksKey), NumberStyles.Integer, CultureInfo.InvariantCulture, out var ticks)
        && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : null;

    public string? LastShownVersion => Preferences.Has(VersionKey) ? Preferences.GetString(VersionKey) : null;

    public void MarkShown(string? recommendedVersion, DateTime shownUtc)
    {
        Preferences.Set(TicksKey, shownUtc.ToUniversalTime().Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.Set(VersionKey, recommendedVersion ?? "");
        Preferences.Save();
    }

    public void Reset()
    {
        Preferences.Delete(TicksKey);
        Preferences.Delete(VersionKey);
        Preferences.Save();
    }
}
