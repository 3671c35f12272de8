namespace Game.Session;

/// <summary>Where a rectangle goes in one step, and how.</summary>
public sealed record MovePositionRectData(RectTransform RectTransform, Vector2 EndPosition, Ease? Curve = null);

/// <summary>How large a rectangle becomes in one step, and how.</summary>
public sealed record ScaleData(RectTransform RectTransform, Vector2 EndScale, Ease? Curve = null);

/// <summary>Moves and scales that happen together; without a duration of its own a step takes the one it is given.</summary>
public sealed record AnimatedSectionStep(IReadOnlyList<MovePositionRectData> MovesInStep, IReadOnlyList<ScaleData> ScalesInStep, float Duration = 0);

/// <summary>A block of the splash artwork that fades in and comes into place step by step.</summary>
public sealed class AnimatedSection : Component
{
    Tween? currentSequence;
    int stepCursor = -1;

    public IReadOnlyList<AnimatedSectionStep> Steps { get; set; } = [];

    /// <summary>The layout before the first step.</summary>
    public AnimatedSectionStep ResetPositions { get; set; } = new([], []);
    public IReadOnlyList<CanvasGroup> CanvasGroups { get; set; } = [];
    public float FadeDuration { get; set; } = 0.3f;
    public float FadeDelay { get; set; } = 0.3f;
    public bool VisibleFromStart { get; set; }

    public void ResetProgress()
    {
        stepCursor = -1;
        currentSequence?.Stop();
        foreach (var move in ResetPositions.MovesInStep)
            move.RectTransform.AnchoredPosition = move.EndPosition;
        foreach (var scale in ResetPositions.ScalesInStep)
            scale.RectTransform.LocalScale = new Vector3(scale.EndScale, 0);
        SetAlpha(VisibleFromStart ? 1 : 0);
    }

    public Task RevealAsync()
    {
        if (VisibleFromStart && stepCursor == -1)
        {
            SetAlpha(1);
            return Task.CompletedTask;
        }

        SetAlpha(0);
        return FadeAsync(1);
    }

    /// <summary>Plays the next step, if there is one.</summary>
    public Task AdvanceAsync(float duration) =>
        stepCursor + 1 < Steps.Count ? PlayStep(++stepCursor, Steps[stepCursor].Duration > 0 ? Steps[stepCursor].Duration : duration) : Task.CompletedTask;

    /// <summary>Plays all steps that are left, one after another, and the last one in any case: something else may have moved what it places.</summary>
    public async Task SettleAsync(float duration)
    {
        do
        {
            stepCursor = Math.Min(stepCursor + 1, Steps.Count - 1);
            await PlayStep(stepCursor, duration);
        }
        while (stepCursor + 1 < Steps.Count);
    }

    public Task HideAsync() => FadeAsync(0);

    Task PlayStep(int index, float duration)
    {
        currentSequence?.Stop();
        var step = Steps[index];
        currentSequence = Tween.Sequence(together =>
        {
            foreach (var move in step.MovesInStep)
                together.Join(() => move.RectTransform.MoveTo(move.EndPosition, duration, With(move.Curve)));
            foreach (var scale in step.ScalesInStep)
                together.Join(() => scale.RectTransform.ScaleTo(scale.EndScale, duration, With(scale.Curve)));
        }, new TweenOptions { Owner = this });
        return currentSequence.End();

        static TweenOptions With(Ease? curve) => new() { Ease = curve ?? Ease.OutQuad };
    }

    void SetAlpha(float alpha)
    {
        foreach (var group in CanvasGroups)
        {
            Tween.StopAll(group);
            group.Alpha = alpha;
        }
    }

    Task FadeAsync(float alpha) => Task.WhenAll(CanvasGroups.Select(group =>
    {
        Tween.StopAll(group);
        return group.FadeTo(alpha, FadeDuration, new TweenOptions { Delay = FadeDelay }).End();
    }));
}
