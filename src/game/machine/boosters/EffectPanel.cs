namespace Game.Machines;

/// <summary>
/// Something that lies over the match until the player has worked it off, its time is over, or the machine's screen closes.
/// It takes every touch, so that nobody drops the claw by mistake.
/// </summary>
public abstract class EffectPanel<T> : GenericPopup
    where T : IEffect
{
    [Inject] readonly IMachineController machineController = null!;

    Tween? motion;
    float shown, secondsLeft;

    public override Floor Floor => Floor.Match;

    /// <summary>In full view, neither coming nor going.</summary>
    protected bool CanInteract { get; private set; }

    /// <summary>How long it comes, and how long it goes.</summary>
    protected abstract (float In, float Out) Seconds { get; }

    protected override void OnReady()
    {
        this.Listen<OpenEffectPanel<T>>(Open);
        machineController.Closed += Finish;
    }

    protected override void OnDestroy() => machineController.Closed -= Finish;

    protected override void OnFrame()
    {
        if (secondsLeft <= 0)
            return;
        secondsLeft -= Clock.Delta;
        if (secondsLeft <= 0)
            Finish();
    }

    /// <summary>Whole again, also when the last one is still there.</summary>
    protected abstract void Begin(T effect);

    /// <param name="share">0 to 1 on its way in, and back.</param>
    protected abstract void Show(float share);

    protected void Finish()
    {
        secondsLeft = 0;
        if (IsOpen)
            MoveTo(0, Close);
    }

    void Open(OpenEffectPanel<T> message)
    {
        // One that is there stays in its place: brought to the top, it would close the other effect above it.
        if (!IsOpen)
        {
            OpenAsync(message.PushMode).Forget();
            shown = 0;
        }

        secondsLeft = message.Effect.Duration;
        Begin(message.Effect);
        MoveTo(1, () => CanInteract = true);
    }

    void MoveTo(float share, Action then)
    {
        CanInteract = false;
        motion?.Stop();
        Show(shown);
        var seconds = (share > shown ? Seconds.In : Seconds.Out) * MathF.Abs(share - shown);
        motion = Tween.Run(shown, share, seconds, value => Show(shown = value), new() { Owner = this, Completed = then });
    }
}
