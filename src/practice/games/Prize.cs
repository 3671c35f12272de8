namespace Practice.Games;

/// <summary>So many of something, as it is won, given or sold.</summary>
public sealed record Prize(string Code, int Quantity);
