using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws a graphic through the picture cache. At rest its pixels are made for exactly this size and only copied;
/// while it grows, shrinks or turns, one picture is stretched, and it becomes sharp again as soon as it rests.
/// </summary>
sealed class KeptDrawing(Graphic owner)
{
    /// <summary>Half the band of light, as a part of the picture's width.</summary>
    const float ShineWidth = 0.16f;

    Vector4 lastScale;
    int lastFrame = -1, shownSince;
    PictureCache.Key? shown;
    bool isSettled;

    /// <summary>The last picture covered its whole rectangle without a gap.</summary>
    public bool FillsRectangle { get; private set; }

    public void Draw(SKCanvas canvas, object what, int version, Vector2 size, SKRect bounds, Color color, Action<SKCanvas> draw)
    {
        var matrix = canvas.TotalMatrix;
        var scale = new Vector4(matrix.ScaleX, matrix.SkewX, matrix.SkewY, matrix.ScaleY);
        var unscaled = owner.CanvasScale;
        var resting = new Vector4(unscaled, 0, 0, unscaled);
        var exact = new PictureCache.Key(what, version, size, scale);
        if (lastFrame != Clock.Frame || lastScale != scale)
        {
            // Many things come to rest at once: they grow sharp over a few frames, so that none takes long.
            isSettled = scale == resting || scale == lastScale && (PictureCache.Has(exact) || !PictureCache.IsBusy);
            (lastScale, lastFrame) = (scale, Clock.Frame);
            if (!isSettled)
                owner.Redraw();
        }

        using var paint = PaintFor(color);
        if (isSettled)
        {
            var picture = Get(exact);
            FillsRectangle = picture.FillsRectangle;
            canvas.ResetMatrix();
            canvas.Translate(MathF.Floor(matrix.TransX + 0.5f) + picture.Left, MathF.Floor(matrix.TransY + 0.5f) + picture.Top);
            Show(picture, SKSamplingOptions.Default);
            canvas.SetMatrix(matrix);
            return;
        }

        FillsRectangle = false;
        var upright = Get(exact with { Scale = resting });
        canvas.Scale(1 / unscaled);
        canvas.Translate(upright.Left, upright.Top);
        Show(upright, Texture.Smooth);
        canvas.SetMatrix(matrix);

        PictureCache.Picture Get(PictureCache.Key key)
        {
            // A bar that fills or a number that counts needs each of its pictures once.
            if (shown is { } former && former != key && Clock.Frame - shownSince <= 2)
                PictureCache.Forget(former);
            if (shown != key)
                (shown, shownSince) = (key, Clock.Frame);
            return PictureCache.Get(key, bounds, draw);
        }

        void Show(PictureCache.Picture picture, SKSamplingOptions sampling)
        {
            canvas.DrawImage(picture.Image, 0, 0, sampling, paint);
            if (owner.Shine is > -ShineWidth and < 1 + ShineWidth)
                ShineOn(canvas, picture.Image, sampling, owner.Shine, color.A);
        }
    }

    // The picture lights itself, so dark outlines stay dark.
    static void ShineOn(SKCanvas canvas, SKImage image, SKSamplingOptions sampling, float at, float alpha)
    {
        var (width, lean) = (image.Width * ShineWidth, image.Height * 0.3f);
        var middle = image.Width * at;
        var light = SKColors.White.WithAlpha((byte)(200 * alpha));
        // The gradient runs across the band, which leans to the right.
        var across = new SKPoint(width, width * lean / image.Height);
        var center = new SKPoint(middle, image.Height / 2f);
        using var band = SKShader.CreateLinearGradient(center - across, center + across, [SKColors.Transparent, light, SKColors.Transparent], SKShaderTileMode.Clamp);
        using var shape = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);
        using var shader = SKShader.CreateCompose(shape, band, SKBlendMode.DstIn);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Plus };
        canvas.DrawRect(SKRect.Intersect(SKRect.Create(image.Width, image.Height), new SKRect(middle - width - lean, 0, middle + width + lean, image.Height)), paint);
    }

    static SKPaint? PaintFor(Color color)
    {
        if (color == Color.White)
            return null;
        var paint = new SKPaint { ColorF = new SKColorF(0, 0, 0, color.A) };
        if (color.WithAlpha(1) != Color.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(color.WithAlpha(1), SKBlendMode.Modulate);
        return paint;
    }
}
