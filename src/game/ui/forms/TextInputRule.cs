using System.Text.RegularExpressions;

namespace Game.Ui;

/// <summary>Which characters a field takes, and when its text is complete.</summary>
public sealed class TextInputRule
{
    public const string Letters = "A-Za-z", Apostrophes = "'’‘ʼ";

    public static readonly TextInputRule
        PersonName = new(Letters + " " + Apostrophes + @"\-\.", Letters, 1, 50),
        StreetName = new(Letters + "0-9 " + Apostrophes + @"\-\.#/&", Letters + "0-9", 2, 100),
        City = new(Letters + " " + Apostrophes + @"\-\.", Letters, 2, 50),
        State = new(Letters, Letters, 2, 2);

    const string Accented = "ÁáÉéÍíÑñÓóÚúÜü‘’ʼ", Plain = "AaEeIiNnOoUuUu'''";

    readonly Regex character, text;

    /// <param name="allowed">Characters and ranges as between the brackets of a regular expression.</param>
    /// <param name="required">One of these must be there.</param>
    TextInputRule(string allowed, string required, int minLength, int maxLength)
    {
        character = new($@"\A[{allowed}]\z");
        text = new($@"\A(?=.*[{required}])[{allowed}]*\z");
        (MinLength, MaxLength) = (minLength, maxLength);
    }

    /// <summary>Without the blanks around the text.</summary>
    public int MinLength { get; }

    public int MaxLength { get; }

    /// <summary>The form of a typed character that papers and banks know.</summary>
    public static char Normalize(char typed) => Accented.IndexOf(typed) is >= 0 and var at ? Plain[at] : typed;

    public bool IsAllowedChar(char typed) => character.IsMatch(typed.ToString());

    public bool IsValid(string? text) =>
        !string.IsNullOrWhiteSpace(text) && text.Trim().Length >= MinLength && text.Length <= MaxLength && this.text.IsMatch(text);
}

public static class InputFieldExtensions
{
    /// <summary>What the rule does not allow does not appear.</summary>
    public static InputField TransformToRestrictedText(this InputField field, TextInputRule rule)
    {
        field.Limit = rule.MaxLength;
        field.Validator = (_, _, typed) => TextInputRule.Normalize(typed) is var plain && rule.IsAllowedChar(plain) ? plain : '\0';
        return field;
    }
}
