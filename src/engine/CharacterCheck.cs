namespace Engine;

/// <summary>What an input field is for; choosing it sets the fitting keyboard and check.</summary>
public enum ContentType
{
    Standard,
    Custom,
    EmailAddress,
}

public enum KeyboardKind
{
    Default,
    NumberPad,
    DecimalPad,
    EmailAddress,
}

/// <summary>Which characters an input field lets in.</summary>
public enum CharacterCheck
{
    None,
    Integer,
    EmailAddress,
}

static class CharacterChecks
{
    /// <summary>The character, or '\0' when it may not stand there.</summary>
    public static char Apply(this CharacterCheck check, string text, int index, char typed) => check switch
    {
        CharacterCheck.Integer => char.IsAsciiDigit(typed) || typed == '-' && index == 0 && !text.StartsWith('-') ? typed : '\0',
        CharacterCheck.EmailAddress => char.IsLetterOrDigit(typed) || "!#$%&'*+-/=?^_`{|}~".Contains(typed)
            || typed == '@' && !text.Contains('@')
            || typed == '.' && index > 0 && text[index - 1] != '.' && (index >= text.Length || text[index] != '.') ? typed : '\0',
        _ => typed,
    };
}
