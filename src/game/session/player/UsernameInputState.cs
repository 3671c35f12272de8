namespace Game.Session;

public enum UsernameErrorType
{
    None,
    InvalidCharacters,
    SizeLimitExceeded,
}

/// <summary>A nickname as typed, and what is wrong with it.</summary>
public readonly record struct UsernameInputState(string Username, string? ErrorMessage, UsernameErrorType ErrorType)
{
    public bool IsValid => ErrorType == UsernameErrorType.None;
}
