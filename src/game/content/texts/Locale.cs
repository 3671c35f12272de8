using System.Globalization;

namespace Game.Content;

/// <summary>A language in which the app speaks.</summary>
public sealed class Locale(string code)
{
    // Players live in the United States whatever they speak.
    const string Region = "US";

    /// <summary>Two lower-case letters, as in the names of the text files.</summary>
    public string Code { get; } = code;

    public CultureInfo Culture { get; } = CultureOf(code);

    public override string ToString() => Code;

    // Balances have a decimal point in every language; prices stand beside them.
    static CultureInfo CultureOf(string code)
    {
        var culture = new CultureInfo($"{code}-{Region}");
        var side = culture.NumberFormat.CurrencyPositivePattern;
        culture.NumberFormat = (NumberFormatInfo)CultureInfo.GetCultureInfo($"en-{Region}").NumberFormat.Clone();
        culture.NumberFormat.CurrencyPositivePattern = side;
        // The clock is read as whoever speaks the language is used to it.
        culture.DateTimeFormat.ShortTimePattern = CultureInfo.GetCultureInfo(code).DateTimeFormat.ShortTimePattern;
        return CultureInfo.ReadOnly(culture);
    }
}
