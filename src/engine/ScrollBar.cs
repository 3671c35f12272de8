using System.Numerics;

namespace Engine;

/// <summary>Shows beside a vertical list how far it has scrolled. Someone else says how long the handle is.</summary>
public sealed class ScrollBar : Component
{
    public ScrollView View { get; set; } = null!;
    public RectTransform Handle { get; set; } = null!;

    /// <summary>Part of the bar that the handle takes, 0 to 1.</summary>
    public float Size { get; set; } = 1;

    protected override void OnLateFrame()
    {
        var foot = Math.Clamp(View.Position.Y, 0, 1) * (1 - Size);
        (Handle.AnchorMin, Handle.AnchorMax) = (new Vector2(0, foot), new Vector2(1, foot + Size));
        Handle.OffsetMin = Handle.OffsetMax = Vector2.Zero;
    }
}
