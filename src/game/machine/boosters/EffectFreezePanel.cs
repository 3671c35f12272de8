namespace Game.Machines;

/// <summary>Ice over the match. Each tap cracks it further.</summary>
public sealed partial class EffectFreezePanel : EffectPanel<EffectFreeze>, IPointerDown
{
    int taps, tapsToBreak;

    public override string BusinessName => "FreezeEffect";

    // Whoever taps fast taps once too often: the broken ice still takes that tap, which may be on the drop button.
    protected override (float, float) Seconds => (0.25f, 0.45f);

    public void PointerDown(PointerEvent e)
    {
        if (!CanInteract)
            return;
        taps++;
        hint.IsActive = false;
        ShowCracks();
        Shake();
        VibrationManager.Vibrate();
        GameAudioManager.PlayButtonClicked();
        if (taps >= tapsToBreak)
            Finish();
    }

    protected override void OnReady()
    {
        base.OnReady();
        // Nobody has frozen anybody yet: there is time.
        this.Listen<PlayerMatchStarted>(_ => PaintAsync().Forget());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        foreach (var picture in pictures)
            picture?.Dispose();
    }

    protected override void Begin(EffectFreeze effect)
    {
        (taps, tapsToBreak) = (0, effect.TapAmount);
        hint.IsActive = true;
        ShowCracks();
        PaintAsync().Forget();
    }
}
