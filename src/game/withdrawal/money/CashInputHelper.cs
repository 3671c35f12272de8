using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Withdrawals;

/// <summary>What may stand in a field for dollars and cents, and what it is worth.</summary>
public static partial class CashInputHelper
{
    /// <summary>The character as it goes into the text; '\0' when it does not.</summary>
    public static char Validate(string text, int index, char added)
    {
        var typed = added == ',' ? '.' : added;
        return Amount().IsMatch(text.Insert(index, $"{typed}")) ? typed : '\0';
    }

    /// <summary>Nobody writes 007.</summary>
    public static string DropLeadingZeros(string text) => LeadingZeros().Replace(text, "");

    /// <summary>Too much stays too much.</summary>
    public static int ParseCents(string text) => (int)Math.Min(Parse(text) * 100, int.MaxValue);

    /// <summary>With both cents, as amounts are written.</summary>
    public static string FormatOnBlur(string text) => Parse(text).ToString("0.00", CultureInfo.InvariantCulture);

    static decimal Parse(string text) => decimal.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var dollars) ? dollars : 0;

    [GeneratedRegex(@"\A[0-9]{0,7}(\.[0-9]{0,2})?\z")]
    private static partial Regex Amount();

    [GeneratedRegex(@"\A0+(?=[0-9])")]
    private static partial Regex LeadingZeros();
}
