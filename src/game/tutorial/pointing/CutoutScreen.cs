/*
 * Draws a dark layer with a rounded hole in it and takes the touches that fall outside that hole.
 * Show measures its targets into Hole and ShowWithoutHole passes an empty one; both end in Light,
 * which places the rim, blocks touches, fades in and redraws. Draw and TakesTouchAt read the same
 * Hole, so what looks lit is also what lets touches through, but for the rounded corners. Hide
 * stops blocking at once, yet switches the object off only after the fade.
 */
using SkiaSharp;

namespace Game.Tutorial;

/// <summary>Dims the screen but for one place, which alone can be touched.</summary>
public sealed class CutoutScreen : Graphic
{
    const float Corner = 44, Edge = 10, FadeSeconds = 0.2f;

    CanvasGroup group = null!;
    Image rim = null!;

    /// <summary>What is lit, in the screen's own units; without size when nothing is.</summary>
    public Rect Hole { get; private set; }

    /// <summary>How dark the rest is.</summary>
    public float Dimming { get; set; } = 0.82f;

    public static CutoutScreen Create(SceneObject parent)
    {
        var screen = Build.Group(parent, "Cutout").Object.Add<CutoutScreen>().Fill();
        screen.group = screen.Object.Add<CanvasGroup>(group => group.Alpha = 0);
        screen.rim = Build.Box(screen.Object, Boxes.LitRim(), "Rim");
        // The rim covers the hole and would otherwise catch the touches meant for what is lit.
        screen.rim.TakesTouches = false;
        screen.rim.Object.Add<Breathing>();
        screen.Object.IsActive = false;
        return screen;
    }

    /// <summary>Lights up what these things cover together, and a little around them.</summary>
    public void Show(float padding, params IReadOnlyList<RectTransform> targets)
    {
        // From the lower left one clockwise.
        Span<Vector3> corners = stackalloc Vector3[4];
        // Starts inside out, so that the first target sets both corners and later ones only widen
        // them.
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var target in targets)
        {
            target.WorldCorners(corners);
            var (first, last) = (Transform.ToLocal(corners[0]), Transform.ToLocal(corners[2]));
            low = Vector2.Min(low, new(first.X, first.Y));
            high = Vector2.Max(high, new(last.X, last.Y));
        }

        // The rim stays on the screen.
        var screen = Transform.Rect;
        // With a screen from -500 and a padding of 10, a target that begins at -495 would give
        // -505; the edge holds it at -490.
        low = Vector2.Max(low - new Vector2(padding), new(screen.XMin + Edge, screen.YMin + Edge));
        high = Vector2.Min(high + new Vector2(padding), new(screen.XMax - Edge, screen.YMax - Edge));
        Light(new(low.X, low.Y, high.X - low.X, high.Y - low.Y));
    }

    /// <summary>Dims everything.</summary>
    public void ShowWithoutHole() => Light(default);

    /// <summary>Everything can be touched at once.</summary>
    public void Hide()
    {
        group.BlocksTouches = false;
        Tween.StopAll(group);
        group.FadeTo(0, FadeSeconds, new() { Completed = () => Object.IsActive = false });
    }

    protected override bool TakesTouchAt(Vector2 point) => !Hole.Contains(point);

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        using var dim = new SKPaint { ColorF = Palette.Ink.WithAlpha(Dimming * DrawColor.A) };
        // The hole counts from the screen's own origin with y upwards, the canvas from its upper
        // left with y downwards. On a screen from -500 to 500 across and up to 1000, a hole with
        // XMin -100 and YMax 300 starts at (400, 700).
        using var shape = new SKRoundRect(SKRect.Create(Hole.XMin - Transform.Rect.XMin, Transform.Rect.YMax - Hole.YMax, Hole.Width, Hole.Height), Corner);
        canvas.Save();
        if (Hole.Width > 0)
            canvas.ClipRoundRect(shape, SKClipOperation.Difference, antialias: true);
        canvas.DrawRect(0, 0, rect.Width, rect.Height, dim);
        canvas.Restore();
    }

    void Light(Rect hole)
    {
        Hole = hole;
        rim.Object.IsActive = hole.Width > 0;
        // The sign of y turns because At counts downwards.
        rim.At(hole.Center.X, -hole.Center.Y, hole.Width, hole.Height, Alignment.MiddleCenter);
        group.BlocksTouches = Object.IsActive = true;
        // Ends a fade out that Hide may have left running, whose completion would switch the
        // object off again.
        Tween.StopAll(group);
        group.FadeTo(1, FadeSeconds);
        Redraw();
    }

    /// <summary>The rim's light swells and ebbs.</summary>
    sealed class Breathing : Component
    {
        protected override void OnEnable()
        {
            var light = Object.Get<Image>()!;
            Tween.Run(1, 0.6f, 0.6f, alpha => light.Color = light.Color.WithAlpha(alpha), new() { Ease = Ease.InOutSine, Loops = -1, LoopKind = LoopKind.BackAndForth, Target = this, Owner = this });
        }

        protected override void OnDisable() => Tween.StopAll(this);
    }
}
