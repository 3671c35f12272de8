using System.Globalization;

namespace FenloLib;

/// <summary>Colours as text, and texts in colour.</summary>
public static class Colorutilities
{
    static readonly Dictionary<string, Color> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["red"] = new(1, 0, 0),
        ["green"] = new(0, 1, 0),
        ["blue"] = new(0, 0, 1),
        ["yellow"] = new(1, 0.92156863f, 0.015686275f),
        ["cyan"] = new(0, 1, 1),
        ["magenta"] = new(1, 0, 1),
        ["black"] = Color.Black,
        ["white"] = Color.White,
        ["grey"] = new(0.5f, 0.5f, 0.5f),
        ["gray"] = new(0.5f, 0.5f, 0.5f),
    };

    public static string Colorize(string? text, Color color) => Colorize(text, ToHex(color));

    /// <summary>Puts a text into a colour tag; a colour that is neither a known name nor hexadecimal is left to whoever reads the tag.</summary>
    public static string Colorize(string? text, string hexOrName) =>
        string.IsNullOrEmpty(text) ? "" : $"<color={(TryParseColor(hexOrName, out var color) ? ToHex(color) : hexOrName)}>{text}</color>";

    /// <summary>"#RRGGBBAA".</summary>
    public static string ToHex(Color color)
    {
        return $"#{Channel(color.R):X2}{Channel(color.G):X2}{Channel(color.B):X2}{Channel(color.A):X2}";

        static byte Channel(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
    }

    /// <summary>Reads a name, or 3, 4, 6 or 8 hexadecimal digits with or without "#".</summary>
    public static bool TryParseColor(string? hexOrName, out Color color)
    {
        color = Color.Clear;
        if (string.IsNullOrWhiteSpace(hexOrName))
            return false;
        if (Names.TryGetValue(hexOrName, out color))
            return true;
        var digits = hexOrName.Trim().TrimStart('#');
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6)
            digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba))
            return false;
        color = Color.Hex(rgba >> 8, (rgba & 255) / 255f);
        return true;
    }
}
