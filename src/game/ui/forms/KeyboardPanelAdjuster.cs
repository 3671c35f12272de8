namespace Game.Ui;

/// <summary>Lifts its panel while an on-screen keyboard would cover the field that is typed in.</summary>
public sealed class KeyboardPanelAdjuster : Component
{
    const float Seconds = 0.25f, Padding = 20;

    float rest, goal;

    protected override void OnCreate() => rest = goal = Transform.AnchoredPosition.Y;

    protected override void OnFrame() => MoveTo(rest + Overlap());

    protected override void OnDisable()
    {
        Tween.StopAll(this);
        goal = rest;
        Place(rest);
    }

    // In units; 0 when nothing is in the way. A list that scrolls sees to its fields itself.
    float Overlap()
    {
        var (isVisible, height) = Input.Keyboard;
        if (!isVisible || height <= 0 || Input.Focused is not InputField field || field.Object.InParents<KeyboardPanelAdjuster>() != this
            || field.Object.InParents<KeyboardScrollContentFitter>() is not null)
            return 0;
        var scale = Object.InParents<Canvas>()!.ScaleFactor;
        var foot = field.Transform.ToWorld(new(field.Transform.Rect.XMin, field.Transform.Rect.YMin, 0)).Y / scale - (Transform.AnchoredPosition.Y - rest);
        return Math.Max(0, height / scale + Padding - foot);
    }

    void MoveTo(float y)
    {
        if (Math.Abs(y - goal) < 0.5f)
            return;
        goal = y;
        Tween.StopAll(this);
        Tween.Run(Transform.AnchoredPosition.Y, y, Seconds, Place, new() { Target = this, Ease = Ease.OutCubic, RealTime = true });
    }

    void Place(float y) => Transform.AnchoredPosition = Transform.AnchoredPosition with { Y = y };
}
