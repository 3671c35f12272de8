using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something drawn in its object's rectangle.</summary>
public abstract class Graphic : Component
{
    Tween? fade;
    int version;

    public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>A second colour factor, which controls use for their states; the graphic's own colour stays.</summary>
    public Color Tint { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Neither drawn nor touched.</summary>
    public bool Culled { get; set => Set(ref field, value); }

    /// <summary>Where a slanted band of light crosses the drawing, from its left edge (0) to its right one (1); beyond them there is none.</summary>
    public float Shine { get; set => Set(ref field, value); } = -1;

    public bool TakesTouches { get; set; } = true;

    public void FadeTint(Color to, float seconds, bool realTime)
    {
        fade?.Stop();
        var from = Tint;
        fade = Tween.Run(0, 1, seconds, t => Tint = Color.Lerp(from, to, t), new TweenOptions { RealTime = realTime, Owner = this });
    }

    /// <summary>Asks to be drawn anew.</summary>
    public void Redraw()
    {
        version++;
        Stage.Touch();
    }

    /// <summary>Another number after every change of what is drawn.</summary>
    protected internal virtual int Version => version;

    /// <summary>How far the drawing reaches beyond the rectangle on each side, in units: outlines, shadows.</summary>
    protected internal virtual Padding Reach => default;

    /// <summary>Fills its whole rectangle without a gap: nothing beneath needs drawing.</summary>
    protected internal virtual bool IsOpaque => false;

    /// <summary>Own colour, tint and the alpha of all groups above; valid while drawing.</summary>
    protected Color DrawColor { get; private set; }

    /// <summary>Draws in units, from the upper left corner of the rectangle, y downwards.</summary>
    protected abstract void Draw(SKCanvas canvas, Rect rect);

    /// <summary>Whether a point takes a touch; in the rectangle's own space.</summary>
    protected internal virtual bool TakesTouchAt(Vector2 point) => true;

    internal Stage.Drawn Last;

    /// <summary>Window pixels for a unit where nothing is scaled.</summary>
    internal float CanvasScale => Object.InParents<Canvas>()?.ScaleFactor ?? 1;

    internal Color ColorFor(float alpha)
    {
        var c = Color * Tint;
        return c with { A = c.A * alpha };
    }

    internal void Paint(SKCanvas canvas, Color drawColor)
    {
        DrawColor = drawColor;
        var size = Transform.Rect.Size;
        Guard(() => Draw(canvas, new Rect(0, 0, size.X, size.Y)));
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }
}
