using System.Collections.Concurrent;
using SkiaSharp;
using Svg.Skia;

namespace Practice.Pictures;

/// <summary>The pictures that the game loads from here: drawn as SVG, served as PNG, each made when first asked for.</summary>
public sealed class PictureFiles(Site site)
{
    /// <summary>Small drawings are made larger; large ones keep their size.</summary>
    const int LeastSide = 512;

    readonly Dictionary<string, string> drawings = Directory.GetFiles(Json.DataPath("art"), "*.svg")
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file));

    // Tests start many servers in one process.
    static readonly ConcurrentDictionary<string, Lazy<byte[]>> pictures = [];

    public string Address(string name) =>
        drawings.ContainsKey(name) ? $"{site.Address}/files/{name}.png" : throw new ArgumentException($"No drawing \"{name}\"");

    public byte[]? Find(string name) =>
        drawings.TryGetValue(name, out var file) ? pictures.GetOrAdd(file, _ => new(() => Draw(file))).Value : null;

    static byte[] Draw(string file)
    {
        using var svg = new SKSvg();
        var drawing = svg.Load(file) ?? throw new InvalidDataException($"{file} is no drawing");
        var scale = Math.Max(1, LeastSide / Math.Max(drawing.CullRect.Width, drawing.CullRect.Height));
        using var bitmap = new SKBitmap((int)(drawing.CullRect.Width * scale), (int)(drawing.CullRect.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        canvas.DrawPicture(drawing);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
