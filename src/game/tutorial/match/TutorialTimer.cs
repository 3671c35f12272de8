namespace Game.Tutorial;

/// <summary>
/// The time that is left in the practice match. It counts game time, as the recording does, so both agree whatever holds
/// them up; and it rests while the player thinks.
/// </summary>
public sealed class TutorialTimer : Component
{
    const float CorrectionSeconds = 0.5f;

    float full, correction;

    /// <summary>Hears the whole seconds that are left.</summary>
    public Action<int>? OnTick { get; set; }

    public bool IsCounting { get; set; }

    public float TimeLeft { get; private set; }

    /// <summary>It begins to run when it is told.</summary>
    public void SetUpTimer(int seconds)
    {
        IsCounting = false;
        TimeLeft = full = Math.Max(0, seconds);
    }

    /// <summary>Never leads beyond the full time, nor below the least.</summary>
    public void AddTime(float seconds, float leastLeft)
    {
        var before = TimeLeft;
        TimeLeft = Math.Max(leastLeft, Math.Min(TimeLeft + seconds, full));
        Tween.StopAll(this);
        Tween.Run(before - TimeLeft, 0, CorrectionSeconds, rest => correction = rest, new() { Target = this, Owner = this });
    }

    protected override void OnFrame()
    {
        if (IsCounting)
            TimeLeft = Math.Max(0, TimeLeft - Clock.Delta);
        OnTick?.Invoke((int)MathF.Ceiling(TimeLeft + correction));
    }
}
