namespace Game.Ui;

/// <summary>A motion that begins each time its object is shown. Switched off on the way, it puts everything back to rest.</summary>
public abstract class AnimatedView : Component
{
    Tween? tween;

    /// <summary>Takes the start state and sets off; null when there is nothing to move.</summary>
    protected abstract Tween? Play();

    protected abstract void Rest();

    protected override void OnEnable() => tween = Play();

    protected override void OnDisable()
    {
        if (tween is not { IsRunning: true })
            return;
        tween.Stop();
        Rest();
    }

    /// <summary>A factor near 1, so that equal things side by side do not move in step.</summary>
    protected static float Vary(float variance) => 1 + variance * (Random.Shared.NextSingle() * 2 - 1);
}
