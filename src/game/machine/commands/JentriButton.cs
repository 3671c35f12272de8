namespace Game.JentriControls;

/// <summary>Steers as long as it is held.</summary>
public sealed class JentriButton : Control
{
    bool isHeld;

    /// <summary>True when the finger lands, false when it lifts, wherever it is by then.</summary>
    public Action<bool>? OnClickStateChanged { get; set; }

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        if (!IsUsable)
            return;
        isHeld = true;
        OnClickStateChanged?.Invoke(true);
        VibrationManager.Vibrate();
        GameAudioManager.PlayButtonClicked();
    }

    // Also when it was switched off meanwhile: a claw must never run on.
    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        if (!isHeld)
            return;
        isHeld = false;
        OnClickStateChanged?.Invoke(false);
    }
}
