/*
 * Shrinks its object on pointer down, if the Button there is interactable, and brings it back on
 * pointer up in any case. Both go through ScaleTo, which keeps one tween at a time.
 */
namespace Game.Ui;

/// <summary>Dips the button on its object while it is pressed.</summary>
public sealed class AnimatedButton : Component, IPointerDown, IPointerUp
{
    Vector3 initialScale;
    Tween? tween;

    public float Duration { get; set; } = 0.15f;

    /// <summary>Part of the size that it loses.</summary>
    public float BounceDelta { get; set; } = 0.025f;

    public Ease Ease { get; set; } = Ease.OutSine;

    public void PointerDown(PointerEvent e)
    {
        // A scale of 1 goes to 0.975, in half of Duration, 0.075 s.
        if (Object.Get<Button>()!.Interactable)
            ScaleTo(initialScale.X * (1 - BounceDelta));
    }

    public void PointerUp(PointerEvent e) => ScaleTo(initialScale.X);

    protected override void OnCreate() => initialScale = Transform.LocalScale;

    protected override void OnDisable()
    {
        if (tween is not { IsRunning: true })
            return;
        // A stopped tween would leave the object half shrunk.
        tween.Stop();
        Transform.LocalScale = initialScale;
    }

    void ScaleTo(float scale)
    {
        tween?.Stop();
        tween = Transform.ScaleTo(scale, Duration / 2, new() { Ease = Ease });
    }
}
