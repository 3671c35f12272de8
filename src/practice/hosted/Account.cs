using Practice.Players;

namespace Practice.Hosted;

/// <summary>An account that is known to the phone, and what its player finds at his first sign-in.</summary>
public sealed record Account(string AccountId, string Provider, string DisplayName, string GivenName, string Email, Home Home, PlayerChange Starts)
{
    /// <summary>Its player is there before anybody has signed in.</summary>
    public bool ExistsFromTheStart { get; init; }

    public int Matches { get; init; }
    public int Transactions { get; init; }
}

public sealed record Home(string Address, string City, string State, string Zip);
