using Practice.Items;

namespace Practice.Matches;

/// <summary>A player who is not there.</summary>
public sealed class SimulatedSeat(Opponent opponent, ItemCatalogue items) : Seat
{
    public override string Id => opponent.Id;
    public Opponent Opponent => opponent;

    /// <summary>How much later the next grab comes, for ice to break or ink to rub away.</summary>
    public double SecondsHeldUp { get; set; }

    /// <summary>With every grab he tries for the better of two balls.</summary>
    public void Grab(Luck luck)
    {
        Grabs--;
        if (Random.Shared.NextDouble() < opponent.Skill)
            Score += Math.Max(Luck.Points(luck.AnyBall()), Luck.Points(luck.AnyBall()));
    }

    public override object Shown { get; } = new
    {
        opponent.Id,
        opponent.Nickname,
        Cosmetics = items.Cosmetics(opponent.Avatar, opponent.Border),
        Stats = new { opponent.Wins, opponent.Games, Ratio = (double)opponent.Wins / opponent.Games, opponent.Level },
    };
}

/// <summary>Skill is the share of grabs that bring a ball; the booster, where there is one, is used once.</summary>
public sealed record Opponent(
    string Id, string Nickname, string Avatar, string Border, int Level, int Games, int Wins, double Skill, string? Booster = null);
