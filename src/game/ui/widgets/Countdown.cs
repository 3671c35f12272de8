namespace Game.Ui;

/// <summary>Keeps its label at the time that is left.</summary>
public sealed class Countdown : Component
{
    [Inject] readonly IAppTimeService time = null!;

    Func<TimeSpan, string> words = _ => "";
    Action? ended;
    DateTimeOffset end;
    long shown = long.MinValue;

    /// <param name="words">The text for a time that is left; none of it is a time of zero or less.</param>
    /// <param name="ended">Called once, when none is left, be it at once.</param>
    public void Show(DateTimeOffset end, Func<TimeSpan, string> words, Action? ended = null)
    {
        (this.end, this.words, this.ended, shown) = (end, words, ended, long.MinValue);
        OnFrame();
    }

    protected override void OnFrame()
    {
        var left = time.TimeUntilSpecified(end);
        var seconds = (long)Math.Ceiling(left.TotalSeconds);
        if (seconds == shown)
            return;
        shown = seconds;
        Object.Get<Label>()!.Text = words(left);
        if (seconds > 0)
            return;
        ended?.Invoke();
        ended = null;
    }
}
