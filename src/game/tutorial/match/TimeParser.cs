using System.Globalization;

namespace Game.Tutorial;

/// <summary>Reads times such as 00:01:05.250.</summary>
public static class TimeParser
{
    static readonly string[] formats = [@"hh\:mm\:ss\.fff", @"hh\:mm\:ss"];

    /// <summary>A text that is none counts as 0.</summary>
    public static float ParseToSeconds(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return 0;
        text = text.Replace(',', '.');
        if (TimeSpan.TryParseExact(text, formats, CultureInfo.InvariantCulture, out var time))
            return (float)time.TotalSeconds;
        Debug.LogWarning("[TimeParser] Failed to parse time: " + text);
        return 0;
    }
}
