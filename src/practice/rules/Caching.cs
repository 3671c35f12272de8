namespace Practice.Rules;

/// <summary>What may be kept of an answer, and by whom.</summary>
public sealed record Caching(bool HasTag, bool IsShared, bool MayAge)
{
    public static readonly Caching None = new(false, false, false);
    public static readonly Caching Private = new(true, false, false);
    public static readonly Caching Shared = new(true, true, true);

    /// <summary>An answer out of the app's cache has no headers, and texts without a tag would be laid in anew at every start.</summary>
    public static readonly Caching Texts = new(true, true, false);

    public string? Header(int seconds) => (IsShared, MayAge && seconds > 0) switch
    {
        (false, _) => null,
        (true, false) => "public",
        (true, true) => $"public, max-age={seconds}",
    };
}
