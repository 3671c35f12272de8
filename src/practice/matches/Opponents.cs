using Practice.Items;

namespace Practice.Matches;

/// <summary>Simulated players, for when no real ones are there.</summary>
public sealed class Opponents(ItemCatalogue items)
{
    readonly Opponent[] all = Json.File<Opponent[]>("opponents.json");

    public SimulatedSeat Seat(IEnumerable<Seat> taken, int grabs)
    {
        var free = all.Where(opponent => taken.All(seat => seat.Id != opponent.Id)).ToArray();
        return new SimulatedSeat(free[Random.Shared.Next(free.Length)], items) { Grabs = grabs };
    }
}
