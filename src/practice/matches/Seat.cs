namespace Practice.Matches;

/// <summary>Somebody's place in a match.</summary>
public abstract class Seat
{
    public abstract string Id { get; }

    /// <summary>How the others see him: name, looks, record.</summary>
    public abstract object Shown { get; }

    public int Score { get; set; }
    public int Grabs { get; set; }
    public DateTimeOffset? LeftAt { get; set; }
    public bool HasLeft => LeftAt is not null;
}
