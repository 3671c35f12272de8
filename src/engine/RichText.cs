/*
 * Turns a text with underline, link and colour marks into plain text and a list of style spans.
 * Parse walks the text once, and its local function Mark judges each bracketed piece, changing the
 * current style and the stack of open marks when it knows the piece. Span starts count characters
 * of the plain text, not of the input, and strictly increase from 0; the last span runs to the
 * end.
 */
using System.Text;

namespace Engine;

/// <summary>A text with its marks taken out: what is read, and which parts look or act differently.</summary>
sealed record RichText(string Plain, IReadOnlyList<RichText.Span> Spans)
{
    static readonly Dictionary<string, Color> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["red"] = Color.Hex(0xFF0000),
        ["green"] = Color.Hex(0x008000),
        ["blue"] = Color.Hex(0x0000FF),
        ["yellow"] = Color.Hex(0xFFFF00),
        ["cyan"] = Color.Hex(0x00FFFF),
        ["magenta"] = Color.Hex(0xFF00FF),
        ["black"] = Color.Black,
        ["white"] = Color.White,
        ["grey"] = Color.Hex(0x808080),
        ["gray"] = Color.Hex(0x808080),
    };

    /// <summary>From a place in the plain text up to the next span.</summary>
    internal readonly record struct Span(int Start, Color? Color, bool Underlined, string? Link);

    /// <summary>Unknown marks, and ends without a beginning, stay in the text as they are.</summary>
    public static RichText Parse(string text)
    {
        if (!text.Contains('<'))
            return new RichText(text, [new Span(0, null, false, null)]);
        var plain = new StringBuilder();
        var open = new List<(string Name, Span Before)>();
        var now = new Span(0, null, false, null);
        var spans = new List<Span> { now };
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // Only the bracket is kept as text, and scanning goes on right behind it: in "a<b<u>c"
            // the piece "b<u" is refused, yet "<u>" is still found.
            if (end < 0 || !Mark(text[(i + 1)..end]))
            {
                plain.Append(text[i]);
                continue;
            }

            i = end;
            now = now with { Start = plain.Length };
            // Marks with no text between them share one start, so the later style replaces the
            // span instead of leaving an empty one.
            if (spans[^1].Start == now.Start)
                spans[^1] = now;
            else
                spans.Add(now);
        }

        return new RichText(plain.ToString(), spans);

        bool Mark(string mark)
        {
            if (mark.StartsWith('/'))
            {
                var at = open.FindLastIndex(o => o.Name == mark[1..].ToLowerInvariant());
                if (at < 0)
                    return false;
                // Brings back the whole style from before the mark, so marks opened inside it end
                // too: after "<u><color=red>x</u>" a "</color>" finds no beginning and stays as
                // text. The old Start that comes along is overwritten by the caller.
                now = open[at].Before;
                open.RemoveRange(at, open.Count - at);
                return true;
            }

            var before = now;
            // Splits at the first equals sign only, so a link may contain more of them.
            var (name, value) = mark.Split('=', 2) is [var n, var v] ? (n.ToLowerInvariant(), v.Trim('"')) : (mark.ToLowerInvariant(), null);
            switch (name)
            {
                case "u" when value is null:
                    now = now with { Underlined = true };
                    break;
                case "link" when value is not null:
                    now = now with { Link = value };
                    break;
                case "color" when value is not null && ParseColor(value) is { } color:
                    now = now with { Color = color };
                    break;
                default:
                    return false;
            }

            open.Add((name, before));
            return true;
        }
    }

    static Color? ParseColor(string value)
    {
        if (!value.StartsWith('#'))
            return names.TryGetValue(value, out var named) ? named : null;
        if (!uint.TryParse(value.AsSpan(1), System.Globalization.NumberStyles.AllowHexSpecifier, null, out var number))
            return null;
        // The length includes the #: "#FF800080" gives colour FF8000 and alpha 128/255, about 0.5.
        return value.Length switch
        {
            7 => Color.Hex(number),
            9 => Color.Hex(number >> 8, (number & 255) / 255f),
            _ => null,
        };
    }
}
