using Newtonsoft.Json;

namespace Game.Tutorial;

/// <summary>What the player is asked to press.</summary>
public enum TutorialAction
{
    None,
    Right,
    Left,
    Up,
    Down,
    Grab,
}

/// <summary>The script of the practice match: where the recording waits for the player, and who wins what meanwhile.</summary>
public sealed record VideoTutorialConfig([property: JsonRequired] IReadOnlyList<TutorialStepModel> Steps)
{
    /// <summary>Null when the text is no script that can be played.</summary>
    public static VideoTutorialConfig? Parse(string? text)
    {
        if (SafeJsonSerializer.TryDeserialize(text, out VideoTutorialConfig? script) && script is { Steps.Count: > 0 } && !script.Steps.Contains(null!))
            return new([.. script.Steps.OrderBy(step => step.Order)]);
        Debug.LogError("[VideoTutorialConfig] Failed to parse tutorial JSON or no steps");
        return null;
    }

    /// <summary>The grabs of everybody in their seats, the local player first.</summary>
    public int[] CountGrabs() => ForEachSeat(_ => 1);

    /// <summary>What everybody has in the end.</summary>
    public int[] CountScores() => ForEachSeat(grab => grab.Amount);

    int[] ForEachSeat(Func<ActivityModel, int> worth) =>
        [.. Enumerable.Range(0, ActivityModel.Players.Length).Select(seat => Steps.SelectMany(step => step.Grabs).Where(grab => grab.Seat == seat).Sum(worth))];
}

/// <summary>A stretch of the recording.</summary>
/// <param name="Text">What is said while it waits.</param>
/// <param name="Action">What has to be pressed before it plays; anything but an arrow's or the drop button's word waits for nothing.</param>
public sealed record TutorialStepModel(
    string? Text,
    [property: JsonRequired] int Order,
    [property: JsonRequired] string Start,
    [property: JsonRequired] string End,
    [property: JsonRequired] string Action,
    TimerAlignmentModel? TimerAlignment,
    IReadOnlyList<ActivityModel?>? Activities)
{
    public float From { get; } = TimeParser.ParseToSeconds(Start);

    public float To { get; } = TimeParser.ParseToSeconds(End);

    public TutorialAction Awaited { get; } = Action switch
    {
        "right" => TutorialAction.Right,
        "left" => TutorialAction.Left,
        "up" => TutorialAction.Up,
        "down" => TutorialAction.Down,
        "grab" => TutorialAction.Grab,
        _ => TutorialAction.None,
    };

    public IReadOnlyList<ActivityModel> Grabs { get; } = [.. (Activities ?? []).OfType<ActivityModel>().Where(activity => activity is { Type: "grab", Seat: >= 0 })];
}

/// <summary>Puts the match's clock right when a step begins.</summary>
public sealed record TimerAlignmentModel([property: JsonRequired] string Type, [property: JsonRequired] string Correction)
{
    /// <summary>To be added to the time that is left.</summary>
    public float Seconds { get; } = TimeParser.ParseToSeconds(Correction) * (Type == "up" ? 1 : -1);
}

/// <summary>Somebody's grab.</summary>
/// <param name="Delay">Seconds from the beginning of its step until the points count.</param>
public sealed record ActivityModel(
    [property: JsonRequired] string Player,
    [property: JsonRequired] float Delay,
    [property: JsonRequired] float Duration,
    [property: JsonRequired] string Type,
    [property: JsonRequired] int Amount)
{
    /// <summary>Their names in the script, in the order of their seats.</summary>
    internal static readonly string[] Players = ["user", "opponent1", "opponent2"];

    /// <summary>-1 for a stranger.</summary>
    public int Seat { get; } = Array.FindIndex(Players, name => name.Equals(Player, StringComparison.OrdinalIgnoreCase));
}
