/*
 * Cuts a rich text into pieces, each of one look, and sets them into lines once, in the
 * constructor. The resulting list of lines is the shared state: measuring, finding characters and
 * links, and drawing all read it, and shortening changes it in place, so whatever is asked
 * afterwards describes the shortened text. Alignment isn't stored. Callers pass width and side
 * with each question, and the answers match the picture only if drawing gets the same two values.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text broken into lines for a width. Lengths in units, from the upper left corner of the text, y downwards.</summary>
sealed class TextLayout
{
    readonly record struct Piece(string Text, int Start, Fonts.Word Word, RichText.Span Span)
    {
        /// <summary>
        /// The first character speaks for the whole piece, since blanks and other characters are
        /// never mixed in one. A line break counts as blank, a no-break space as a letter.
        /// </summary>
        public bool IsBlank => char.IsWhiteSpace(Text[0]) && Text[0] != '\u00A0';
        public int End => Start + Text.Length;
    }

    readonly record struct Placed(Piece Piece, float X);

    sealed record Line(List<Placed> Pieces, int Start)
    {
        /// <summary>
        /// Includes blanks at the end, so the next piece and a caret after typed spaces land in the
        /// right place.
        /// </summary>
        public float Width { get; set; }

        /// <summary>Without blanks at its end.</summary>
        public float InkWidth { get; set; }
        public int End { get; set; } = Start;
    }

    readonly TextStyle style;
    readonly float size;
    readonly List<Line> lines = [];

    public TextLayout(RichText text, TextStyle style, float scale, float width, bool wraps)
    {
        this.style = style;
        size = style.Size * scale;
        // Half a unit of slack keeps rounding from breaking a text that just fits. With infinite
        // width only the line breaks in the text count.
        Break(Pieces(text), wraps && width > 0 ? width + 0.5f : float.PositiveInfinity);
    }

    /// <summary>
    /// There is at least one line even for an empty text, so Max has something to work on and the
    /// height is never below one line.
    /// </summary>
    public Vector2 Size => new(lines.Max(l => l.InkWidth), lines.Count * LineHeight);
    public int LineCount => lines.Count;
    /// <summary>
    /// True for a single line. A line with nothing but blanks, or nothing at all, before the last
    /// one makes it false, because FindLast then gives a piece whose text is null.
    /// </summary>
    public bool BreaksBetweenSentences => lines.SkipLast(1).All(l => l.Pieces.FindLast(p => !p.Piece.IsBlank).Piece.Text is [.., '.' or '!' or '?']);
    public float LineHeight => style.LineHeight * size;

    float Spacing => style.LetterSpacing * size;

    /// <summary>Cuts what lies below the height or beyond the width, and ends it in "…".</summary>
    public void Shorten(float width, float height)
    {
        var most = Math.Max(1, (int)(height / LineHeight + 0.05f));
        var isCut = lines.Count > most;
        if (isCut)
            lines.RemoveRange(most, lines.Count - most);
        var last = lines.Count - 1;
        // The last line left after a cut gets its dots even if it fits, to show that text is
        // missing.
        for (var i = 0; i <= last; i++)
            if (lines[i].InkWidth > width + 0.5f || isCut && i == last)
                Shorten(lines[i], width);
    }

    /// <summary>Where a character begins, and the line that it is in.</summary>
    public (float X, int Line) PlaceOf(int index, float width, int side)
    {
        // An index at which a line starts belongs to that line, not to the end of the one before.
        var at = Math.Max(0, lines.FindLastIndex(l => l.Start <= index));
        var line = lines[at];
        var left = Shift(line, width, side);
        foreach (var (piece, x) in line.Pieces)
            if (index >= piece.Start && index < piece.End)
                return (left + x + Along(piece, index - piece.Start), at);
        // Reached for the line break itself and for the end of the text, which lie in no piece.
        return (left + line.Width, at);
    }

    /// <summary>The character boundary nearest to a point.</summary>
    public int IndexAt(float x, float y, float width, int side)
    {
        var line = lines[Math.Clamp((int)MathF.Floor(y / LineHeight), 0, lines.Count - 1)];
        x -= Shift(line, width, side);
        // The middle of each character decides: for one from 10 to 20, x = 14 gives the boundary
        // before it and x = 16 the one after.
        foreach (var (piece, start) in line.Pieces)
            for (var i = 0; i < piece.Text.Length; i++)
                if (x < start + (Along(piece, i) + Along(piece, i + 1)) / 2)
                    return piece.Start + i;
        return line.End;
    }

    /// <summary>The target of the link at a point.</summary>
    public string? LinkAt(float x, float y, float width, int side)
    {
        // Unlike the search for a character, a point outside meets nothing, which also keeps the
        // line number below in range.
        if (y < 0 || y >= lines.Count * LineHeight)
            return null;
        var line = lines[(int)(y / LineHeight)];
        x -= Shift(line, width, side);
        foreach (var (piece, start) in line.Pieces)
            if (x >= start && x < start + Length(piece))
                return piece.Span.Link;
        return null;
    }

    /// <summary>What the text covers, with outlines, when its lines are aligned within a width: 0 left, 1 middle, 2 right.</summary>
    public SKRect Bounds(float width, int side)
    {
        // Letters may hang over their places a little.
        var around = (style.Outline / 2 + 0.06f) * size;
        var left = lines.Min(l => Shift(l, width, side));
        var right = lines.Max(l => Shift(l, width, side) + l.InkWidth);
        // Where the font is taller than the line, half of the excess sticks out above the first
        // line and half below the last.
        var over = Math.Max(0, (Fonts.Ascent + Fonts.Descent - style.LineHeight) / 2 * size);
        return new SKRect(left - around, -over - around, right + around, lines.Count * LineHeight + over + around + Math.Max(style.OutlineDrop, style.ShadowDrop) * size);
    }

    public void Draw(SKCanvas canvas, float width, int side)
    {
        // Later layers cover earlier ones: outlines first, then the shadow, then the letters.
        if (style.Outline > 0)
        {
            using var outline = new SKPaint
            {
                IsAntialias = true,
                ColorF = style.OutlineColor,
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = style.Outline * size,
                StrokeJoin = SKStrokeJoin.Round,
            };
            DrawLines(canvas, width, side, outline, 0, false);
            if (style.OutlineDrop > 0)
                DrawLines(canvas, width, side, outline, style.OutlineDrop * size, false);
        }

        if (style.ShadowDrop > 0)
        {
            using var shadow = new SKPaint { IsAntialias = true, ColorF = style.ShadowColor };
            DrawLines(canvas, width, side, shadow, style.ShadowDrop * size, false);
        }

        using var letters = new SKPaint { IsAntialias = true, ColorF = style.Color };
        DrawLines(canvas, width, side, letters, 0, true);
    }

    void DrawLines(SKCanvas canvas, float width, int side, SKPaint paint, float lower, bool coloured)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var top = i * LineHeight + lower;
            // Centres ascent and descent in the line height. With 0.9 and 0.3, a line height of
            // 1.4 and size 10, the baseline is 1 + 9 = 10 below the top.
            var baseline = top + (style.LineHeight - Fonts.Ascent - Fonts.Descent) / 2 * size + Fonts.Ascent * size;
            var left = Shift(lines[i], width, side);
            if (coloured && style.Fill is { } fill)
            {
                // Spans the letters' own square, whatever the line height is.
                var middle = top + LineHeight / 2;
                paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, middle - size / 2), new SKPoint(0, middle + size / 2),
                    [.. fill.Select(s => (SKColor)s.Color)], [.. fill.Select(s => s.At)], SKShaderTileMode.Clamp);
            }

            foreach (var (piece, x) in lines[i].Pieces)
            {
                // The span's own colour wins, then the link colour, then the style's. It is set
                // for every piece, so that none inherits the colour of the one before.
                if (coloured && style.Fill is null)
                    paint.ColorF = piece.Span.Color ?? (piece.Span.Link is null ? null : style.LinkColor) ?? style.Color;
                foreach (var part in piece.Word.Parts)
                {
                    using var font = part.Face.At(size);
                    using var builder = new SKTextBlobBuilder();
                    var places = new SKPoint[part.Places.Length];
                    // Spacing grows with the character, not the glyph, just as in Along; otherwise
                    // carets and links would drift away from the letters.
                    for (var g = 0; g < places.Length; g++)
                        places[g] = new SKPoint(left + x + part.Places[g].X * size + part.Characters[g] * Spacing, baseline + part.Places[g].Y * size);
                    builder.AddPositionedRun(part.Ids, font, places);
                    using var blob = builder.Build();
                    if (blob is not null)
                        canvas.DrawText(blob, 0, 0, paint);
                }

                // Not the blank at which the line breaks.
                if (piece.Span.Underlined && x < lines[i].InkWidth)
                    canvas.DrawRect(left + x, baseline + size * 0.12f, Length(piece), size * 0.07f, paint);
            }
        }
    }

    float Length(Piece piece) => Along(piece, piece.Text.Length);

    /// <summary>
    /// Starts needs one entry more than the piece has characters, as the end of the last one is
    /// asked for too.
    /// </summary>
    float Along(Piece piece, int character) => piece.Word.Starts[character] * size + character * Spacing;

    /// <summary>
    /// Blanks at the end don't count. A line of 60 in a width of 100 moves by 0, 20 or 40 for side
    /// 0, 1 or 2.
    /// </summary>
    static float Shift(Line line, float width, int side) => (width - line.InkWidth) * side / 2;

    // Words, blanks and line breaks; a word that changes its look midway is two pieces.
    List<Piece> Pieces(RichText text)
    {
        var pieces = new List<Piece>();
        for (var s = 0; s < text.Spans.Count; s++)
        {
            var end = s + 1 < text.Spans.Count ? text.Spans[s + 1].Start : text.Plain.Length;
            for (var start = text.Spans[s].Start; start < end;)
            {
                var next = start + 1;
                // A line break stays a piece of its own. "well-known" becomes "well-" and "known",
                // while "e-mail" stays whole because its hyphen comes too early.
                if (text.Plain[start] != '\n')
                    while (next < end && text.Plain[next] != '\n' && IsBlank(next) == IsBlank(start) && !EndsWord(start, next))
                        next++;
                var word = text.Plain[start..next];
                pieces.Add(new Piece(word, start, word == "\n" ? new Fonts.Word([], [0, 0]) : Fonts.Shape(word, style.Weight), text.Spans[s]));
                start = next;
            }
        }

        return pieces;

        bool IsBlank(int i) => char.IsWhiteSpace(text.Plain[i]) && text.Plain[i] != '\u00A0';

        // A line may break after a hyphen inside a word, unless little stands before it, and around each sign of a script without blanks.
        bool EndsWord(int start, int next) => text.Plain[next - 1] == '-' && next - start > 3 && char.IsLetter(text.Plain[next]) || IsIdeograph(text.Plain[next]) || IsIdeograph(text.Plain[next - 1]);

        static bool IsIdeograph(char c) => c is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF';
    }

    void Break(List<Piece> pieces, float width)
    {
        var line = new Line([], 0);
        lines.Add(line);
        for (var i = 0; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            if (piece.Text == "\n")
            {
                NewLine(piece.End);
                continue;
            }

            // What may not be parted goes to the next line as one.
            var together = 0f;
            // Looks ahead over a word that changes its look midway, so that its first half isn't
            // left behind when the second doesn't fit.
            for (var j = i; j < pieces.Count && !pieces[j].IsBlank && (j == i || !MayBreak(pieces[j - 1], pieces[j])); j++)
                together += Length(pieces[j]);
            // Blanks never move to a new line but hang over the end of the old one, and an empty
            // line is not left for another.
            if (!piece.IsBlank && line.Width + together > width && line.Width > 0 && (i == 0 || MayBreak(pieces[i - 1], piece)))
                NewLine(piece.Start);
            if (!piece.IsBlank && line.Width + Length(piece) > width && piece.Text.Length > 1)
            {
                // Too long for any line: broken wherever the line ends.
                var fits = 1;
                // At least one character is taken even if it is too wide, or the loop would never
                // get on.
                while (fits < piece.Text.Length - 1 && line.Width + Along(piece, fits + 1) <= width)
                    fits++;
                // Keeps both halves of a surrogate pair together: one back, or one forward if the
                // pair stands first. A piece that is just one pair is then put whole.
                if (char.IsLowSurrogate(piece.Text[fits]))
                    fits += fits > 1 ? -1 : 1;
                if (fits < piece.Text.Length)
                {
                    Put(Cut(piece, 0, fits));
                    NewLine(piece.Start + fits);
                    // The rest takes the piece's place and is looked at again, so one long word
                    // can fill many lines.
                    pieces[i--] = Cut(piece, fits, piece.Text.Length);
                    continue;
                }
            }

            Put(piece);
        }

        void Put(Piece piece)
        {
            line.Pieces.Add(new Placed(piece, line.Width));
            line.Width += Length(piece);
            // Takes in the blanks between words once another word follows, and leaves out those at
            // the end.
            if (!piece.IsBlank)
                line.InkWidth = line.Width;
            line.End = piece.End;
        }

        void NewLine(int start)
        {
            line = new Line([], start);
            lines.Add(line);
        }

        static bool MayBreak(Piece before, Piece after) => before.IsBlank || after.IsBlank || before.Text[^1] == '-' || before.Text[^1] > '\u3000' || after.Text[0] > '\u3000';
    }

    Piece Cut(Piece piece, int from, int to)
    {
        var text = piece.Text[from..to];
        // Shaped anew, since glyphs and widths can depend on neighbouring letters. The start moves
        // along, so indices still point into the whole text.
        return new Piece(text, piece.Start + from, Fonts.Shape(text, style.Weight), piece.Span);
    }

    void Shorten(Line line, float width)
    {
        var dots = Fonts.Shape("…", style.Weight);
        // The dots carry letter spacing like any character, so room is kept for that too.
        var room = width - dots.Width * size - Spacing;
        while (line.Pieces.Count > 0)
        {
            var (piece, x) = line.Pieces[^1];
            line.Pieces.RemoveAt(line.Pieces.Count - 1);
            var fits = piece.IsBlank ? 0 : piece.Text.Length;
            // With characters 10 wide, a piece at 40 and room up to 75, three stay, ending at 70.
            // Half a surrogate pair is dropped as well.
            while (fits > 0 && (x + Along(piece, fits) > room || char.IsHighSurrogate(piece.Text[fits - 1])))
                fits--;
            // Goes on to the piece before, so dots don't follow a blank. When no piece is left,
            // they stand alone, even if they are wider than the width.
            if (fits == 0 && line.Pieces.Count > 0)
                continue;
            if (fits > 0)
                line.Pieces.Add(new Placed(Cut(piece, 0, fits), x));
            var end = fits > 0 ? x + Along(piece, fits) : x;
            // The dots take over the span of the piece they cut, and with it its colour, underline
            // and link.
            line.Pieces.Add(new Placed(new Piece("…", piece.Start + fits, dots, piece.Span), end));
            line.Width = line.InkWidth = end + dots.Width * size + Spacing;
            return;
        }
    }
}
