/*
 * Passes each state change on to the additional graphics, the pressed picture and the base button.
 * A press with a PressedSprite sets a lock, which turns later states into Pressed until
 * ShouldResetLockedState lets go.
 */
namespace Game.Ui;

/// <summary>Tints several graphics at once. With a picture for the pressed state it keeps that look when the press disables it.</summary>
public class MultiTargetButton : Button
{
    Sprite? originalSprite;
    bool isLockedInPressedState;

    public IReadOnlyList<Graphic> AdditionalTargets { get; set; } = [];

    public Sprite? PressedSprite { get; set; }

    protected override void ShowState(ControlState state, bool instant)
    {
        if (state == ControlState.Pressed)
            isLockedInPressedState = PressedSprite is not null;
        else if (ShouldResetLockedState(state))
            isLockedInPressedState = false;
        // Pressed, then Disabled: still shown as Pressed. A following state other than Disabled
        // releases the lock first.
        if (isLockedInPressedState)
            state = ControlState.Pressed;

        foreach (var target in AdditionalTargets)
            if (target.IsAlive)
                target.FadeTint(Colors.For(state), instant ? 0 : Colors.FadeSeconds, realTime: true);
        if (PressedSprite is not null && Target is Image image)
        {
            // Remembered only while another sprite is shown; otherwise a repeated Pressed would
            // store the pressed picture as the original.
            if (image.Sprite != PressedSprite)
                originalSprite = image.Sprite;
            image.Sprite = state == ControlState.Pressed ? PressedSprite : originalSprite;
        }
        base.ShowState(state, instant);
    }

    /// <summary>
    /// Asked for every state but Pressed; a subclass overrides it to release the lock earlier.
    /// </summary>
    protected virtual bool ShouldResetLockedState(ControlState state) => state != ControlState.Disabled;
}
