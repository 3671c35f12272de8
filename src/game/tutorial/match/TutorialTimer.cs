namespace Game.Tutorial;

/// <summary>Shows the time that is left in the practice match. Only the recording uses it up: however long the player thinks, and however slow his computer is, it agrees with the picture.</summary>
public sealed class TutorialTimer : Component
{
    const float CorrectionSeconds = 0.5f;

    float full, correction;

    /// <summary>Hears the whole seconds that are left.</summary>
    public Action<int>? OnTick { get; set; }

    public float TimeLeft { get; set => field = Math.Max(0, value); }

    public void SetUpTimer(int seconds) => TimeLeft = full = seconds;

    /// <summary>Counts there quickly. Never leads beyond the full time, nor below the least.</summary>
    public void AddTime(float seconds, float leastLeft)
    {
        var before = TimeLeft;
        TimeLeft = Math.Max(leastLeft, Math.Min(TimeLeft + seconds, full));
        Tween.StopAll(this);
        Tween.Run(before - TimeLeft, 0, CorrectionSeconds, rest => correction = rest, new() { Target = this, Owner = this });
    }

    protected override void OnFrame() => OnTick?.Invoke((int)MathF.Ceiling(TimeLeft + correction));
}
