using System.Globalization;

namespace Game.Content;

/// <summary>A language in which the app speaks.</summary>
public sealed class Locale(string code)
{
    // Players live in the United States whatever they speak: dollars, and their order of day and month.
    const string Region = "US";

    /// <summary>Two lower-case letters, as in the names of the text files.</summary>
    public string Code { get; } = code;

    public CultureInfo Culture { get; } = CultureInfo.GetCultureInfo($"{code}-{Region}");

    public override string ToString() => Code;
}
