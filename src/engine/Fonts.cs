using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>The typeface of the game, read from fonts/ beside the program, and the shapes of words in it.</summary>
static class Fonts
{
    /// <summary>The size at which words are shaped; everything is scaled from there.</summary>
    public const float ShapedAt = 100;

    /// <summary>Height of the letters above and below the baseline, in parts of the size.</summary>
    public const float Ascent = 0.9277f, Descent = 0.2441f;

    const int MostWords = 4000;

    static readonly Dictionary<FontWeight, Face> faces = [];
    static readonly Dictionary<int, Face?> others = [];
    static readonly Dictionary<(string, FontWeight), Word> words = [];

    /// <summary>Glyphs of one typeface and where each begins; all lengths in parts of the size.</summary>
    internal sealed record Glyphs(Face Face, ushort[] Ids, SKPoint[] Places, int[] Characters);

    /// <summary>A piece of text without a line break. Starts has the place of each character, and the end.</summary>
    internal sealed record Word(IReadOnlyList<Glyphs> Parts, float[] Starts)
    {
        public float Width => Starts[^1];
    }

    internal sealed class Face(SKTypeface typeface)
    {
        readonly SKShaper shaper = new(typeface);
        readonly SKFont font = At(typeface, ShapedAt);

        public bool Has(int character) => font.GetGlyph(character) != 0;

        public SKFont At(float size) => At(typeface, size);

        public SKShaper.Result Shape(string text)
        {
            using var buffer = new HarfBuzzSharp.Buffer();
            buffer.AddUtf16(text);
            buffer.GuessSegmentProperties();
            return shaper.Shape(buffer, font);
        }

        static SKFont At(SKTypeface typeface, float size) =>
            new(typeface, size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
    }

    public static Word Shape(string text, FontWeight weight)
    {
        if (words.TryGetValue((text, weight), out var known))
            return known;
        if (words.Count >= MostWords)
            words.Clear();
        return words[(text, weight)] = ShapeAnew(text, weight);
    }

    static Word ShapeAnew(string text, FontWeight weight)
    {
        var parts = new List<Glyphs>();
        var starts = new float[text.Length + 1];
        Array.Fill(starts, -1);
        var (x, from) = (0f, 0);
        while (from < text.Length)
        {
            var face = FaceFor(CharacterAt(text, from), weight);
            var end = from;
            while (end < text.Length && FaceFor(CharacterAt(text, end), weight) == face)
                end += char.IsSurrogatePair(text, end) ? 2 : 1;
            var shaped = face.Shape(text[from..end]);
            var places = new SKPoint[shaped.Points.Length];
            var characters = new int[places.Length];
            for (var i = 0; i < places.Length; i++)
            {
                places[i] = new SKPoint(x + shaped.Points[i].X / ShapedAt, shaped.Points[i].Y / ShapedAt);
                characters[i] = from + (int)shaped.Clusters[i];
                if (starts[characters[i]] < 0)
                    starts[characters[i]] = places[i].X;
            }

            parts.Add(new Glyphs(face, Array.ConvertAll(shaped.Codepoints, id => (ushort)id), places, characters));
            x += shaped.Width / ShapedAt;
            from = end;
        }

        starts[^1] = x;
        // Characters that share a glyph with the one before begin where it does.
        for (var i = 1; i < text.Length; i++)
            if (starts[i] < 0)
                starts[i] = starts[i - 1];
        return new Word(parts, starts);
    }

    // Half of a pair alone, as a careless cut may leave it, counts as itself.
    static int CharacterAt(string text, int index) => char.IsSurrogatePair(text, index) ? char.ConvertToUtf32(text, index) : text[index];

    static Face FaceFor(int character, FontWeight weight)
    {
        var own = Own(weight);
        if (own.Has(character))
            return own;
        if (!others.TryGetValue(character, out var other))
            others[character] = other = SKFontManager.Default.MatchCharacter(character) is { } found ? new Face(found) : null;
        return other ?? own;
    }

    static Face Own(FontWeight weight)
    {
        if (faces.TryGetValue(weight, out var face))
            return face;
        var path = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{weight}.ttf");
        return faces[weight] = new Face(SKTypeface.FromFile(path) ?? throw new FileNotFoundException("A font is missing beside the program.", path));
    }
}
