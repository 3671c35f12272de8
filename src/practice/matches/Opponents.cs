/*
 * Draws at random a simulated player whose id no seat in the match has yet.
 */
using Practice.Items;

namespace Practice.Matches;

/// <summary>Simulated players, for when no real ones are there.</summary>
public sealed class Opponents(ItemCatalogue items)
{
    public IReadOnlyList<Opponent> All { get; } = Json.File<Opponent[]>("opponents.json");

    public SimulatedSeat Seat(IEnumerable<Seat> taken, int grabs)
    {
        // At least one must be left over for the draw below to work.
        var free = All.Where(opponent => taken.All(seat => seat.Id != opponent.Id)).ToArray();
        return new SimulatedSeat(free[Random.Shared.Next(free.Length)], items) { Grabs = grabs };
    }
}
