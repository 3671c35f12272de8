namespace Practice.Hosted;

/// <summary>Somebody who has signed in on a phone; whether he plays is another matter.</summary>
public sealed record HostedUser
{
    public string Id { get; init; } = "";
    public string Provider { get; init; } = "";
    public string? AccountId { get; init; }

    public bool IsGuest => Provider == "guest";
}
