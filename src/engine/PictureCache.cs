using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Drawings that are made once for each size in use and then only copied. What is not seen for longest goes first.
/// </summary>
static class PictureCache
{
    /// <summary>How many whole screens' worth of pixels are kept. A match and everything around it need about 16.</summary>
    const int MostScreens = 24;

    /// <summary>Milliseconds in a frame after which pictures that can wait are left for the next one.</summary>
    const double MostWork = 4;

    /// <summary>What is drawn (anything that compares by content), its size in units, and how it is scaled and turned.</summary>
    internal readonly record struct Key(object What, int Version, Vector2 Size, Vector4 Scale);

    /// <summary>The pixels, and where their upper left corner lies from the drawing's origin.</summary>
    internal sealed record Picture(SKImage Image, int Left, int Top, bool FillsRectangle);

    static readonly Dictionary<Key, LinkedListNode<(Key Key, Picture Picture)>> kept = [];
    static readonly LinkedList<(Key Key, Picture Picture)> byUse = [];
    static long bytes;
    static int workedIn;
    static double work;

    /// <summary>This frame has made enough pictures.</summary>
    public static bool IsBusy => workedIn == Clock.Frame && work > MostWork;

    public static bool Has(Key key) => kept.ContainsKey(key);

    /// <summary>Draws within these bounds of units, which may reach beyond the size.</summary>
    public static Picture Get(Key key, SKRect bounds, Action<SKCanvas> draw)
    {
        if (kept.TryGetValue(key, out var node))
        {
            byUse.Remove(node);
            byUse.AddFirst(node);
            return node.Value.Picture;
        }

        var started = Stopwatch.GetTimestamp();
        var picture = Make(key, bounds, draw);
        if (workedIn != Clock.Frame)
            (workedIn, work) = (Clock.Frame, 0);
        work += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        kept[key] = byUse.AddFirst((key, picture));
        bytes += picture.Image.Info.BytesSize64;
        var most = MostScreens * (long)Application.ScreenSize.X * (long)Application.ScreenSize.Y * picture.Image.Info.BytesPerPixel;
        while (bytes > most && byUse.Count > 1)
            Forget(byUse.Last!.Value.Key);
        return picture;
    }

    public static void Forget(Key key)
    {
        if (!kept.Remove(key, out var node))
            return;
        byUse.Remove(node);
        bytes -= node.Value.Picture.Image.Info.BytesSize64;
        node.Value.Picture.Image.Dispose();
    }

    public static void Reset()
    {
        foreach (var (_, picture) in byUse)
            picture.Image.Dispose();
        kept.Clear();
        byUse.Clear();
        bytes = 0;
    }

    static Picture Make(Key key, SKRect bounds, Action<SKCanvas> draw)
    {
        var matrix = new SKMatrix(key.Scale.X, key.Scale.Y, 0, key.Scale.Z, key.Scale.W, 0, 0, 0, 1);
        var covered = matrix.MapRect(bounds);
        // A hair less, so that a rounding error does not cost a row of pixels.
        int left = (int)MathF.Floor(covered.Left + 0.01f), top = (int)MathF.Floor(covered.Top + 0.01f);
        var width = Math.Max(1, (int)MathF.Ceiling(covered.Right - 0.01f) - left);
        var height = Math.Max(1, (int)MathF.Ceiling(covered.Bottom - 0.01f) - top);
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(-left, -top);
            canvas.Concat(matrix);
            draw(canvas);
        }

        var isOpaque = IsOpaque(bitmap);
        using var pixels = bitmap.PeekPixels();
        using var typed = pixels.WithAlphaType(isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        return new Picture(SKImage.FromPixels(typed, (_, _) => bitmap.Dispose()), left, top, isOpaque);
    }

    // Without transparency a picture can be copied faster, and hides what is beneath.
    static bool IsOpaque(SKBitmap bitmap)
    {
        foreach (var pixel in System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()))
            if (pixel >> 24 != 255)
                return false;
        return true;
    }
}
