using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Pixels that can be read, written and drawn; whoever shows a texture sees a change at once.</summary>
public sealed class Texture : IDisposable
{
    const int MostPixels = 16_000_000;

    readonly SKBitmap bitmap;
    SKImage? image;
    bool isOpaque;

    public Texture(int width, int height)
        : this(new SKBitmap(Info(width, height)))
    {
        bitmap.Erase(SKColors.Transparent);
    }

    /// <summary>Takes over a bitmap of this machine's own pixel order.</summary>
    internal Texture(SKBitmap bitmap)
    {
        this.bitmap = bitmap;
        Width = bitmap.Width;
        Height = bitmap.Height;
        isOpaque = bitmap.AlphaType == SKAlphaType.Opaque;
    }

    public int Width { get; }
    public int Height { get; }
    public bool IsAlive { get; private set; } = true;

    /// <summary>Grows with every change of the content.</summary>
    internal int Version { get; private set; }
    internal bool IsOpaque => isOpaque;

    // Shares the pixels; a new one after each change, since an image may be cached by whoever draws it.
    internal SKImage Image
    {
        get
        {
            ObjectDisposedException.ThrowIf(!IsAlive, this);
            if (image is not null)
                return image;
            using var pixels = bitmap.PeekPixels();
            using var typed = pixels.WithAlphaType(isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
            return image = SKImage.FromPixels(typed);
        }
    }

    internal SKShader Shader() => Shader(Image);

    internal static SKShader Shader(SKImage image) => image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);

    /// <summary>A PNG or JPEG file; null when it cannot be read or would take too much memory.</summary>
    public static Texture? Decode(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || codec.Info.Width <= 0 || codec.Info.Height <= 0 || (long)codec.Info.Width * codec.Info.Height > MostPixels)
            return null;
        var bitmap = new SKBitmap(Info(codec.Info.Width, codec.Info.Height));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) is SKCodecResult.Success or SKCodecResult.IncompleteInput)
            return new Texture(bitmap) { isOpaque = codec.Info.AlphaType == SKAlphaType.Opaque };
        bitmap.Dispose();
        return null;
    }

    public byte[] EncodePng()
    {
        using var data = Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>A whole opaque picture, such as one of a video: rows from the top, blue, green, red and alpha of each pixel, as the screen has them.</summary>
    public void Write(ReadOnlySpan<byte> bgra)
    {
        if (bgra.Length != Width * Height * 4)
            throw new ArgumentException($"{bgra.Length} bytes do not make {Width} x {Height} pixels.");
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        bgra.CopyTo(bitmap.GetPixelSpan());
        isOpaque = true;
        Changed();
    }

    /// <summary>Rows from the top.</summary>
    public unsafe void WritePixels(Color32[] pixels)
    {
        if (pixels.Length != Width * Height)
            throw new ArgumentException($"{pixels.Length} pixels do not make {Width} x {Height}.");
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        fixed (Color32* first = pixels)
        {
            using var source = new SKPixmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)first, Width * 4);
            source.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
        }

        isOpaque = false;
        Changed();
    }

    /// <summary>Rows from the top.</summary>
    public unsafe Color32[] ReadPixels()
    {
        var pixels = new Color32[Width * Height];
        fixed (Color32* first = pixels)
            Image.ReadPixels(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)first, Width * 4, 0, 0);
        return pixels;
    }

    /// <summary>Takes another texture's picture, scaled to this size, through a material's shader if one is given.</summary>
    public void DrawFrom(Texture source, Material? through = null)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale((float)Width / source.Width, (float)Height / source.Height);
        using var paint = new SKPaint { Shader = through?.Shader(source.Image) ?? source.Shader() };
        canvas.DrawRect(0, 0, source.Width, source.Height, paint);
        isOpaque = source.isOpaque;
        Changed();
    }

    /// <summary>Takes a drawing, stretched to this size.</summary>
    public void DrawFrom(Sprite drawing)
    {
        Draw(drawing, bitmap);
        isOpaque = false;
        Changed();
    }

    /// <summary>The same in a new texture and beside the frame loop, for large drawings that take longer than a frame.</summary>
    public static async Task<Texture> DrawAsync(Sprite drawing, int width, int height) =>
        new(await Task.Run(() => Draw(drawing, new SKBitmap(Info(width, height)))));

    /// <summary>
    /// Wipes a stroke with a round brush until nothing is left under it; the rest stays untouched. Places in pixels from the upper
    /// left corner. Answers how many pixels were seen before and are not now.
    /// </summary>
    public int Wipe(Vector2 from, Vector2 to, float radius)
    {
        var (start, end, reach) = (Vector2.Min(from, to), Vector2.Max(from, to), new Vector2(radius + 1));
        var area = SKRectI.Ceiling(new SKRect(start.X - reach.X, start.Y - reach.Y, end.X + reach.X, end.Y + reach.Y));
        area.Intersect(new SKRectI(0, 0, Width, Height));
        if (area.IsEmpty)
            return 0;
        var before = CountVisible(area);
        using (var canvas = new SKCanvas(bitmap))
        using (var brush = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear, StrokeWidth = radius * 2, StrokeCap = SKStrokeCap.Round })
            canvas.DrawLine(from, to, brush);
        isOpaque = false;
        Changed();
        return before - CountVisible(area);
    }

    /// <summary>How many pixels are more than a breath.</summary>
    public int CountVisible() => CountVisible(new SKRectI(0, 0, Width, Height));

    public void Dispose()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        image?.Dispose();
        bitmap.Dispose();
        Stage.Touch();
    }

    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>For large pictures that are shown small; too slow for every frame.</summary>
    internal static readonly SKSamplingOptions SmoothAtAnySize = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static SKImageInfo Info(int width, int height) => new(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);

    static SKBitmap Draw(Sprite drawing, SKBitmap bitmap)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(bitmap.Width / drawing.Size.X, bitmap.Height / drawing.Size.Y);
        drawing.Paint(canvas, drawing.Size);
        return bitmap;
    }

    int CountVisible(SKRectI area)
    {
        const uint Faintest = 26u << 24;
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var count = 0;
        for (var y = area.Top; y < area.Bottom; y++)
            foreach (var pixel in pixels.Slice(y * Width + area.Left, area.Width))
                count += pixel >= Faintest ? 1 : 0;
        return count;
    }

    void Changed()
    {
        image?.Dispose();
        image = null;
        Version++;
        Stage.Touch();
    }
}
