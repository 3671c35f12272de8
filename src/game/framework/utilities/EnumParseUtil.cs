namespace FenloLib;

/// <summary>Reads enumeration values that arrive as text: a name, several joined by commas, or a number.</summary>
public static class EnumParseUtil
{
    public static T ParseStrict<T>(string value, bool ignoreCase = false) where T : struct, Enum => Enum.Parse<T>(value, ignoreCase);

    public static bool TryParse<T>(string? value, out T result, bool ignoreCase = false) where T : struct, Enum =>
        Enum.TryParse(value, ignoreCase, out result);

    /// <summary>Refuses numbers and combinations that are no member.</summary>
    public static bool TryParseDefined<T>(string? value, out T result, bool ignoreCase = false) where T : struct, Enum =>
        Enum.TryParse(value, ignoreCase, out result) && Enum.IsDefined(result);
}
