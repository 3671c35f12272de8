using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A picture to show at any size: a texture, an SVG file, or a drawing in code.</summary>
public sealed class Sprite
{
    static readonly Dictionary<string, Sprite?> files = [];

    // Lives as long as somebody shows it or its pixels are kept.
    static readonly Dictionary<string, WeakReference<Sprite>> drawings = [];
    static int dropDeadAt = 256;

    readonly Texture? texture;
    readonly Action<SKCanvas>? drawWhole;
    readonly Action<SKCanvas, Vector2>? drawSized;

    public Sprite(Texture texture)
    {
        this.texture = texture;
        Size = new Vector2(texture.Width, texture.Height);
        drawWhole = canvas => canvas.DrawImage(texture.Image, SKRect.Create(Size.X, Size.Y), Texture.SmoothAtAnySize);
    }

    Sprite(Vector2 size, Border border, Padding reach, Action<SKCanvas>? whole, Action<SKCanvas, Vector2>? sized)
    {
        Size = size;
        Border = border;
        Reach = reach;
        drawWhole = whole;
        drawSized = sized;
    }

    /// <summary>In units, as drawn or as the texture's pixels.</summary>
    public Vector2 Size { get; }
    public Border Border { get; }

    /// <summary>How far the drawing reaches beyond the size: outlines, shadows.</summary>
    public Padding Reach { get; }

    /// <summary>False once its texture is gone.</summary>
    public bool IsAlive => texture?.IsAlive ?? true;

    internal int Version => texture?.Version ?? 0;

    /// <summary>A drawing of one size, stretched by nine parts. The same key gives the same sprite.</summary>
    public static Sprite Draw(string key, int width, int height, Border border, Action<SKCanvas> draw, Padding reach = default) =>
        Find(key) ?? Remember(key, new Sprite(new Vector2(width, height), border, reach, draw, null));

    /// <summary>A drawing made anew for each size in use. The same key gives the same sprite.</summary>
    public static Sprite Draw(string key, Action<SKCanvas, Vector2> draw, Padding reach = default) =>
        Find(key) ?? Remember(key, new Sprite(new Vector2(100), default, reach, null, draw));

    /// <summary>An SVG, PNG or JPEG file under assets/ beside the program; null, with a warning, when there is none.</summary>
    public static Sprite? Load(string file)
    {
        if (files.TryGetValue(file, out var found))
            return found;
        var path = Path.Combine(AppContext.BaseDirectory, "assets", file);
        var sprite = !File.Exists(path) ? null : file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase) ? LoadSvg(path)
            : Texture.Decode(File.ReadAllBytes(path)) is { } texture ? new Sprite(texture) : null;
        if (sprite is null)
            EngineLog.Write(LogType.Warning, $"There is no picture {file}.");
        return files[file] = sprite;
    }

    /// <summary>Draws in units, from the upper left corner, for this size.</summary>
    public void Paint(SKCanvas canvas, Vector2 size)
    {
        if (drawSized is not null)
            drawSized(canvas, size);
        else
            PaintParts(canvas, size, drawWhole!);
    }

    internal static void Reset()
    {
        files.Clear();
        drawings.Clear();
    }

    static Sprite? Find(string key) => drawings.TryGetValue(key, out var known) && known.TryGetTarget(out var sprite) ? sprite : null;

    static Sprite Remember(string key, Sprite sprite)
    {
        drawings[key] = new WeakReference<Sprite>(sprite);
        if (drawings.Count < dropDeadAt)
            return sprite;
        foreach (var (name, known) in drawings)
            if (!known.TryGetTarget(out _))
                drawings.Remove(name);
        dropDeadAt = Math.Max(256, drawings.Count * 2);
        return sprite;
    }

    static Sprite? LoadSvg(string path)
    {
        var svg = new SKSvg();
        if (svg.Load(path) is not { } picture)
            return null;
        var box = picture.CullRect;
        return new Sprite(new Vector2(box.Width, box.Height), default, default, null, Draw);

        // Keeps its proportions, in the middle of the room that it gets.
        void Draw(SKCanvas canvas, Vector2 size)
        {
            var scale = Math.Min(size.X / box.Width, size.Y / box.Height);
            canvas.Translate((size.X - box.Width * scale) / 2, (size.Y - box.Height * scale) / 2);
            canvas.Scale(scale);
            // Some drawings reach beyond their box.
            canvas.ClipRect(SKRect.Create(box.Width, box.Height));
            canvas.DrawPicture(picture, -box.Left, -box.Top);
        }
    }

    // Each part draws the whole picture, shifted and stretched, through its own window: no seams, and sharp at any scale.
    void PaintParts(SKCanvas canvas, Vector2 size, Action<SKCanvas> whole)
    {
        Span<(float From, float To, float At, float End)> columns = stackalloc (float, float, float, float)[3], rows = stackalloc (float, float, float, float)[3];
        Cut(columns, Size.X, size.X, Border.Left, Border.Right);
        Cut(rows, Size.Y, size.Y, Border.Top, Border.Bottom);
        foreach (var (top, bottom, y, yEnd) in rows)
            foreach (var (left, right, x, xEnd) in columns)
            {
                if (right <= left || bottom <= top || xEnd <= x || yEnd <= y)
                    continue;
                var saved = canvas.Save();
                if (Border != default)
                    canvas.ClipRect(Widened(x, y, xEnd, yEnd, size));
                canvas.Translate(x, y);
                canvas.Scale((xEnd - x) / (right - left), (yEnd - y) / (bottom - top));
                canvas.Translate(-left, -top);
                whole(canvas);
                canvas.RestoreToCount(saved);
            }
    }

    // What is drawn outside belongs to the outer parts.
    SKRect Widened(float x, float y, float xEnd, float yEnd, Vector2 size) =>
        new(x <= 0 ? -Reach.Left : x, y <= 0 ? -Reach.Top : y, xEnd >= size.X ? xEnd + Reach.Right : xEnd, yEnd >= size.Y ? yEnd + Reach.Bottom : yEnd);

    static void Cut(Span<(float, float, float, float)> parts, float from, float to, float before, float after)
    {
        // Too little room for both ends: they shrink.
        var shrink = before + after > to ? to / (before + after) : 1;
        parts[0] = (0, before, 0, before * shrink);
        parts[1] = (before, from - after, before * shrink, to - after * shrink);
        parts[2] = (from - after, from, to - after * shrink, to);
    }
}
