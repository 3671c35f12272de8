namespace Game.Ui;

/// <summary>Gives a scroll bar a shorter handle than the visible part of its list would.</summary>
public sealed class ScrollbarSizeScaler : Component
{
    /// <summary>Factor on the visible part.</summary>
    public float SizeMultiplier { get; set; } = 0.5f;

    protected override void OnFrame()
    {
        var bar = Object.Get<ScrollBar>()!;
        var content = bar.View.Content.Rect.Height;
        var visible = content <= 0 ? 1 : Math.Clamp(bar.View.Viewport.Rect.Height / content, 0, 1);
        bar.Size = visible * SizeMultiplier;
    }
}
