namespace Game.Machines;

/// <summary>A blot of ink over the match, which the finger rubs away.</summary>
public sealed partial class EffectInkSplashPanel : EffectPanel<EffectInkSplash>, IPointerDown, IPointerUp
{
    float toWipe, brush;
    bool isHeld;

    // Where the finger was, on the blot.
    Vector2? last;

    public override string BusinessName => "InkSplashEffect";

    protected override (float, float) Seconds => (0.3f, 0.3f);

    // A finger that still holds something of the match does not rub.
    public void PointerDown(PointerEvent e) => isHeld = true;

    public void PointerUp(PointerEvent e)
    {
        Rub(e.Position);
        (isHeld, last) = (false, null);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        Rub(Input.Position);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ink?.Dispose();
    }

    protected override void Begin(EffectInkSplash effect)
    {
        Splash();
        toWipe = ink!.CountVisible() * effect.ErasePercentage;
        brush = MathF.Max(ink.Width, ink.Height) * effect.BrushRadiusPercentage;
        hint.IsActive = true;
    }

    void Rub(Vector2 at)
    {
        if (!isHeld || !CanInteract)
            return;
        hint.IsActive = false;
        var finger = OnBlot(at);
        if (finger == last)
            return;
        toWipe -= ink!.Wipe(last ?? finger, finger, brush);
        last = finger;
        if (toWipe <= 0)
            Finish();
    }
}
