namespace Game.Platform;

/// <summary>Tokens as the log may show them.</summary>
public static class PushTokenFormat
{
    const int VisibleChars = 6;

    public static string Mask(string? token) =>
        string.IsNullOrEmpty(token) ? "null" : $"{(token.Length > VisibleChars ? token[..VisibleChars] : "")}…(len {token.Length})";
}
