/*
 * Translates the tutorial statuses from text once, at construction, and then answers questions
 * about them by tutorial. Where the dto or a text is missing, General and Cash count as not
 * started, but Booster counts as locked.
 */
namespace Game.Session;

public enum FtueTrackStatus
{
    None,
    NotStarted,
    Started,
    Finished,
    Skipped,
    Locked,
}

public sealed class FtueResponseDto
{
    public string? General { get; init; }

    public string? Cash { get; init; }

    public string? Booster { get; init; }
}

/// <summary>How far the player is with each tutorial.</summary>
public sealed class FtueModel(FtueResponseDto? dto = null)
{
    public FtueTrackStatus General { get; } = ParseTrackStatus(dto?.General, FtueTrackStatus.NotStarted);
    public FtueTrackStatus Cash { get; } = ParseTrackStatus(dto?.Cash, FtueTrackStatus.NotStarted);
    public FtueTrackStatus Booster { get; } = ParseTrackStatus(dto?.Booster, FtueTrackStatus.Locked);

    /// <summary>
    /// Null, empty and blank texts give the caller's fallback; other text is left to
    /// TutorialStatusConst.
    /// </summary>
    public static FtueTrackStatus ParseTrackStatus(string? status, FtueTrackStatus whenMissing) =>
        string.IsNullOrWhiteSpace(status) ? whenMissing : TutorialStatusConst.ToFtueTrackStatus(status);

    public static bool IsCompleteOrSkipped(FtueTrackStatus status) => status is FtueTrackStatus.Finished or FtueTrackStatus.Skipped;

    /// <summary>
    /// A tutorial without a track here gives None, so it counts neither as complete or skipped nor
    /// as locked.
    /// </summary>
    public FtueTrackStatus GetStatus(IdTutorial tutorial) => tutorial switch
    {
        IdTutorial.FTUETutorial => General,
        IdTutorial.CashFTUE => Cash,
        IdTutorial.BoosterFTUE => Booster,
        _ => FtueTrackStatus.None,
    };

    public bool IsCompleteOrSkipped(IdTutorial tutorial) => IsCompleteOrSkipped(GetStatus(tutorial));

    public bool IsLocked(IdTutorial tutorial) => GetStatus(tutorial) == FtueTrackStatus.Locked;
}
