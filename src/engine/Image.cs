using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a sprite, a live texture, or with neither its plain colour.</summary>
public sealed class Image : Graphic
{
    readonly KeptDrawing kept;
    Sprite? sprite;
    Texture? texture;
    Rect uvRect = new(0, 0, 1, 1);
    Fill fill;
    float fillAmount = 1, corner;

    public Image() => kept = new KeptDrawing(this);

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>Shown whole and live in place of the sprite.</summary>
    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>The part of the texture that is shown, 0 to 1 from its lower left corner; a negative size mirrors it.</summary>
    public Rect UvRect { get => uvRect; set => Set(ref uvRect, value); }
    public Fill Fill { get => fill; set => Set(ref fill, value); }
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Radius of the corners of a plain colour or a texture.</summary>
    public float Corner { get => corner; set => Set(ref corner, value); }

    /// <summary>Pixels with less alpha let touches through; 0 takes them everywhere.</summary>
    public float MinTouchAlpha { get; set; }

    protected internal override int Version => HashCode.Combine(base.Version, texture?.Version ?? sprite?.Version);

    protected internal override Padding Reach => texture == null ? sprite?.Reach ?? default : default;

    protected internal override bool IsOpaque => fill == Fill.None && corner == 0 && Material == null
        && (texture != null ? texture is { IsAlive: true, IsOpaque: true } : sprite == null || kept.FillsRectangle && sprite.Reach == default);

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (fill != Fill.None && !ClipToFill(canvas, rect)) return;
        if (texture != null) DrawTexture(canvas, rect, texture);
        else if (sprite is { IsAlive: true } shown)
        {
            var reach = shown.Reach;
            kept.Draw(canvas, shown, shown.Version, rect.Size, new SKRect(-reach.Left, -reach.Top, rect.Width + reach.Right, rect.Height + reach.Bottom), DrawColor, c => shown.Paint(c, rect.Size));
        }
        else if (sprite == null) DrawPlain(canvas, rect, new SKPaint { ColorF = DrawColor });
    }

    protected internal override bool TakesTouchAt(Vector2 point)
    {
        if (MinTouchAlpha <= 0 || sprite == null) return true;
        var size = Transform.Rect.Size;
        var at = point - Transform.Rect.Min;
        using var pixel = new SKBitmap(new SKImageInfo(1, 1, SKColorType.Bgra8888, SKAlphaType.Premul));
        pixel.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(pixel);
        canvas.Translate(-at.X, at.Y - size.Y);
        sprite.Paint(canvas, size);
        return pixel.GetPixel(0, 0).Alpha >= MinTouchAlpha * 255;
    }

    void DrawTexture(SKCanvas canvas, Rect rect, Texture shown)
    {
        if (!shown.IsAlive) return;
        // The texture's unit square, y downwards, laid so that the wanted part meets the rectangle.
        var place = SKMatrix.CreateScale(rect.Width / uvRect.Width / shown.Width, rect.Height / uvRect.Height / shown.Height)
            .PostConcat(SKMatrix.CreateTranslation(-uvRect.XMin * rect.Width / uvRect.Width, -(1 - uvRect.YMax) * rect.Height / uvRect.Height));
        var paint = new SKPaint { ColorF = new SKColorF(0, 0, 0, DrawColor.A) };
        paint.Shader = (MaterialForDrawing?.Shader(shown.Image) ?? shown.Shader()).WithLocalMatrix(place);
        if (DrawColor.WithAlpha(1) != Color.White) paint.ColorFilter = SKColorFilter.CreateBlendMode(DrawColor.WithAlpha(1), SKBlendMode.Modulate);
        DrawPlain(canvas, rect, paint);
    }

    void DrawPlain(SKCanvas canvas, Rect rect, SKPaint paint)
    {
        using (paint)
        {
            var area = SKRect.Create(rect.Width, rect.Height);
            paint.IsAntialias = corner > 0 || canvas.TotalMatrix.SkewX != 0;
            if (corner > 0) canvas.DrawRoundRect(area, corner, corner, paint);
            else canvas.DrawRect(area, paint);
        }
    }

    bool ClipToFill(SKCanvas canvas, Rect rect)
    {
        if (fillAmount <= 0) return false;
        if (fillAmount >= 1) return true;
        var reach = Reach;
        if (fill == Fill.Horizontal)
        {
            canvas.ClipRect(new SKRect(-reach.Left, -reach.Top, rect.Width * fillAmount, rect.Height + reach.Bottom));
            return true;
        }

        var radius = rect.Width + rect.Height;
        var around = SKRect.Create(rect.Width / 2 - radius, rect.Height / 2 - radius, radius * 2, radius * 2);
        using var wedge = new SKPathBuilder();
        wedge.MoveTo(rect.Width / 2, rect.Height / 2);
        wedge.ArcTo(around, -90, (fill == Fill.Radial ? 360 : -360) * fillAmount, false);
        wedge.Close();
        using var path = wedge.Detach();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        return true;
    }
}
