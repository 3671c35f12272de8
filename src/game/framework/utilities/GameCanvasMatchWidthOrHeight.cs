namespace FenloLib;

/// <summary>Chooses once whether the canvas on its object fits the screen's width (0) or its height (1).</summary>
public sealed class GameCanvasMatchWidthOrHeight : Component
{
    public float PhoneMatch { get; set; }

    public float TabletMatch { get; set; } = 1;

    protected override void OnCreate() => Object.Get<Canvas>()!.MatchHeight = Native.IsTablet ? TabletMatch : PhoneMatch;
}
