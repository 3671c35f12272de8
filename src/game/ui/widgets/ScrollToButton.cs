namespace Game.Ui;

/// <summary>Makes the button on its object scroll a list until its target stands at the top.</summary>
public sealed class ScrollToButton : Component
{
    public ScrollView ScrollRect { get; set; } = null!;

    public RectTransform? Target { get; set; }

    /// <summary>None when there is nowhere to go.</summary>
    public Tween? ScrollTo()
    {
        var (content, viewport) = (ScrollRect.Content, ScrollRect.Viewport);
        var scrollable = content.Rect.Height - viewport.Rect.Height;
        if (Target is null || scrollable <= 0)
            return null;
        Tween.StopAll(ScrollRect);
        ScrollRect.StopMoving();
        var top = content.ToLocal(Target.ToWorld(new Vector3(0, Target.Rect.YMax, 0))).Y;
        var position = 1 - (content.Rect.YMax - top) / scrollable;
        return ScrollRect.ScrollTo(ScrollRect.Position with { Y = Math.Clamp(position, 0, 1) }, 0.5f);
    }

    protected override void OnCreate() => Object.Get<Button>()!.Clicked += () => ScrollTo();
}
