/*
 * Draws one of three things into the rectangle: a texture if there is one, else a sprite through
 * the kept drawing, else the plain colour. A fill first narrows the canvas by a clip, so the
 * drawing after it need not know of it. Version, Reach and IsOpaque follow the same order of
 * texture before sprite and have to agree with what Draw does.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a sprite, a live texture, or with neither its plain colour.</summary>
public sealed class Image : Graphic
{
    readonly KeptDrawing kept;

    public Image() => kept = new KeptDrawing(this);

    public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>Shown whole and live in place of the sprite.</summary>
    public Texture? Texture { get; set => Set(ref field, value); }

    /// <summary>The part of the texture that is shown, 0 to 1 from its lower left corner; a negative size mirrors it.</summary>
    public Rect UvRect { get; set => Set(ref field, value); } = new(0, 0, 1, 1);
    public Fill Fill { get; set => Set(ref field, value); }
    /// <summary>
    /// Clamped before it is compared, so going from 1 to 1.2 asks for no redraw.
    /// </summary>
    public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Radius of the corners of a plain colour or a texture.</summary>
    public float Corner { get; set => Set(ref field, value); }

    /// <summary>Pixels with less alpha let touches through; 0 takes them everywhere.</summary>
    public float MinTouchAlpha { get; set; }

    /// <summary>
    /// Takes in the picture's own version, so that a change inside it counts although no property
    /// here was set.
    /// </summary>
    protected internal override int Version => HashCode.Combine(base.Version, Texture?.Version ?? Sprite?.Version);

    protected internal override Padding Reach => Texture is null ? Sprite?.Reach ?? default : default;

    /// <summary>
    /// A texture that is no longer alive draws nothing, so it must not hide what lies beneath.
    /// </summary>
    protected internal override bool IsOpaque => Fill == Fill.None && Corner == 0
        && (Texture is not null ? Texture is { IsAlive: true, IsOpaque: true } : Sprite is null || kept.FillsRectangle && Sprite.Reach == default);

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (Fill != Fill.None && !ClipToFill(canvas, rect))
            return;
        // A sprite that is no longer alive leaves the place empty; the plain colour is only for no
        // sprite at all.
        if (Texture is not null)
            DrawTexture(canvas, rect, Texture);
        else if (Sprite is { IsAlive: true } shown)
        {
            // The bounds are widened by the reach, or outlines and shadows would be cut at the
            // rectangle.
            var reach = shown.Reach;
            kept.Draw(canvas, shown, shown.Version, rect.Size, new SKRect(-reach.Left, -reach.Top, rect.Width + reach.Right, rect.Height + reach.Bottom), DrawColor, c => shown.Paint(c, rect.Size));
        }
        else if (Sprite is null)
            DrawPlain(canvas, rect, new SKPaint { ColorF = DrawColor });
    }

    protected internal override bool TakesTouchAt(Vector2 point)
    {
        if (MinTouchAlpha <= 0 || Sprite is null)
            return true;
        var size = Transform.Rect.Size;
        var at = point - Transform.Rect.Min;
        using var pixel = new SKBitmap(new SKImageInfo(1, 1, SKColorType.Bgra8888, SKAlphaType.Premul));
        pixel.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(pixel);
        // Moves the touched point onto the single pixel, turning y round: in a rectangle 100 high,
        // a touch 30 above the bottom shifts the sprite up by 70.
        canvas.Translate(-at.X, at.Y - size.Y);
        Sprite.Paint(canvas, size);
        // At 0.5 the limit is 127.5, so an alpha of 128 takes the touch and 127 lets it through.
        return pixel.GetPixel(0, 0).Alpha >= MinTouchAlpha * 255;
    }

    /// <summary>
    /// For a rectangle 200 wide and a UvRect with XMin and Width of 0.5, the whole texture is laid
    /// 400 wide and moved left by 200, which leaves its right half in view.
    /// </summary>
    void DrawTexture(SKCanvas canvas, Rect rect, Texture shown)
    {
        if (!shown.IsAlive)
            return;
        // The texture's unit square, y downwards, laid so that the wanted part meets the rectangle.
        var place = SKMatrix.CreateScale(rect.Width / UvRect.Width / shown.Width, rect.Height / UvRect.Height / shown.Height)
            .PostConcat(SKMatrix.CreateTranslation(-UvRect.XMin * rect.Width / UvRect.Width, -(1 - UvRect.YMax) * rect.Height / UvRect.Height));
        // Beside a shader only the alpha of the paint's colour counts, so the tint needs the
        // filter below, with alpha 1 lest it be applied twice.
        var paint = new SKPaint { ColorF = new SKColorF(0, 0, 0, DrawColor.A) };
        paint.Shader = shown.Shader().WithLocalMatrix(place);
        if (DrawColor.WithAlpha(1) != Color.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(DrawColor.WithAlpha(1), SKBlendMode.Modulate);
        DrawPlain(canvas, rect, paint);
    }

    /// <summary>
    /// Takes over the paint and disposes of it.
    /// </summary>
    void DrawPlain(SKCanvas canvas, Rect rect, SKPaint paint)
    {
        using (paint)
        {
            var area = SKRect.Create(rect.Width, rect.Height);
            // Straight edges stay hard; only round corners or a turned canvas need smoothing.
            paint.IsAntialias = Corner > 0 || canvas.TotalMatrix.SkewX != 0;
            if (Corner > 0)
                canvas.DrawRoundRect(area, Corner, Corner, paint);
            else
                canvas.DrawRect(area, paint);
        }
    }

    /// <summary>
    /// False means there is nothing to draw. The clip stays on the canvas after the return.
    /// </summary>
    bool ClipToFill(SKCanvas canvas, Rect rect)
    {
        if (FillAmount <= 0)
            return false;
        if (FillAmount >= 1)
            return true;
        var reach = Reach;
        if (Fill == Fill.Horizontal)
        {
            canvas.ClipRect(new SKRect(-reach.Left, -reach.Top, rect.Width * FillAmount, rect.Height + reach.Bottom));
            return true;
        }

        // Longer than half the diagonal, so the arc passes outside the corners: for 30 by 40 it is
        // 70, with the corners 25 away.
        var radius = rect.Width + rect.Height;
        var around = SKRect.Create(rect.Width / 2 - radius, rect.Height / 2 - radius, radius * 2, radius * 2);
        using var wedge = new SKPathBuilder();
        wedge.MoveTo(rect.Width / 2, rect.Height / 2);
        // -90 degrees is the top; an amount of 0.25 sweeps the quarter to the right of it, or to
        // the left for RadialBack.
        wedge.ArcTo(around, -90, (Fill == Fill.Radial ? 360 : -360) * FillAmount, false);
        wedge.Close();
        using var path = wedge.Detach();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        return true;
    }
}
