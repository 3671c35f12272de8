/*
 * Holds the status words and turns those that come from the back end into FtueTrackStatus.
 */
namespace Game.Tutorial;

/// <summary>The back end's words for how far a tutorial is.</summary>
public static class TutorialStatusConst
{
    public const string TUTORIAL_STATUS_NOT_STARTED = "not_started";
    public const string TUTORIAL_STATUS_STARTED = "started";
    public const string TUTORIAL_STATUS_FINISHED = "finished";
    public const string TUTORIAL_STATUS_SKIPPED = "skipped";
    public const string TUTORIAL_STATUS_LOCKED = "locked";

    /// <summary>
    /// Case and outer spaces do not count: " Finished " becomes "finished" and gives Finished. Null
    /// and unknown words give None. The constants must stay in lower case, or their arms would no
    /// longer match.
    /// </summary>
    public static FtueTrackStatus ToFtueTrackStatus(string? status) => status?.Trim().ToLowerInvariant() switch
    {
        TUTORIAL_STATUS_NOT_STARTED => FtueTrackStatus.NotStarted,
        TUTORIAL_STATUS_STARTED => FtueTrackStatus.Started,
        TUTORIAL_STATUS_FINISHED => FtueTrackStatus.Finished,
        TUTORIAL_STATUS_SKIPPED => FtueTrackStatus.Skipped,
        TUTORIAL_STATUS_LOCKED => FtueTrackStatus.Locked,
        _ => FtueTrackStatus.None,
    };
}
