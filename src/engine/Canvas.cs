using System.Numerics;

namespace Engine;

/// <summary>
/// Scales what is below it to the window and gives it its place in the order of drawing.
/// A canvas inside another one follows it, or overrides the order.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The size that every screen is laid out for.</summary>
    public const float ReferenceWidth = 1080, ReferenceHeight = 2160;

    public int Order { get; set => Stage.Set(ref field, value); }
    public bool OverridesOrder { get; set => Stage.Set(ref field, value); }

    /// <summary>0 fits the width to the window, 1 the height.</summary>
    public float MatchHeight
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    public bool IsRoot => Object.Parent?.InParents<Canvas>() is null;
    public Canvas Root => Object.Parent?.InParents<Canvas>()?.Root ?? this;

    /// <summary>Window pixels for one canvas unit.</summary>
    public float ScaleFactor => Root.Transform.LocalScale.X;

    protected override void OnCreate() => Fit();

    protected override void OnEnable() => Fit();

    /// <summary>Takes the window's size.</summary>
    internal void Fit()
    {
        if (Object is null || !IsRoot)
            return;
        var screen = Application.ScreenSize;
        var scale = MathF.Pow(screen.X / ReferenceWidth, 1 - MatchHeight) * MathF.Pow(screen.Y / ReferenceHeight, MatchHeight);
        Transform.AnchorMin = Transform.AnchorMax = Vector2.Zero;
        Transform.Pivot = new Vector2(0.5f);
        Transform.SizeDelta = screen / scale;
        Transform.AnchoredPosition = screen / 2;
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
