/*
 * Plays seeded simulations with three ways of dropping the claw and prints how often a ball is
 * caught and how often the score holds against simulated opponents. Measure plays the matches in
 * parallel first and draws the opponents afterwards. Just the share of wins when aiming at light
 * is asserted. The server is there only for its catalogue, opponents and luck; its own machines
 * are not played.
 */
using Practice.Games;
using Practice.Machines;
using Practice.Matches;
using Xunit;

namespace Practice.Tests.Machines;

/// <summary>How kind the machines and the simulated opponents are; docs/video.md names the command that prints it.</summary>
public class ClawMeasurements(ITestOutputHelper output)
{
    const int Machines = 24, Matches = 4, Meetings = 500;

    sealed record Drop(bool HadLight, BallColor? Ball);

    [Fact(Explicit = true)]
    public async Task Whoever_aims_at_light_wins_half_of_his_matches_for_two()
    {
        await using var server = await TestServer.StartAsync();
        var (game, opponents, luck) = (server.Get<GameCatalogue>().Get("gems-warmup"), server.Get<Opponents>(), server.Get<Luck>());

        Measure("Presses DROP", player => player.Drop());
        Measure("Presses DROP, as a beginner", player => player.Drop(), isBeginner: true);
        Assert.InRange(Measure("Aims at light", player => player.PlayForLight()), 0.4, 0.6);

        double Measure(string name, Func<Player, BallColor?> drop, bool isBeginner = false)
        {
            // Each match has its own slot, so the parallel loops never write to the same one:
            // machine 5, match 2 goes to 5 * 4 + 2 = 22 of 96.
            var matches = new Drop[Machines * Matches][];
            Parallel.For(0, Machines, seed =>
            {
                using var machine = new ClawSimulation(seed) { HasWideLamp = isBeginner };
                for (var match = 0; match < Matches; match++)
                    matches[seed * Matches + match] = Play(new Player(machine, seed * Matches + match), drop);
            });
            Drop[] drops = [.. matches.SelectMany(match => match)];
            double forTwo = WinsAgainst(1), forThree = WinsAgainst(2);
            output.WriteLine($"{name}: {Caught(drops):P0} of {drops.Length} drops bring a ball, {Caught(drops.Where(drop => drop.HadLight)):P0} of those on a lit one; "
                + $"wins {forTwo:P0} of his matches for two, {forThree:P0} of those for three");
            return forTwo;

            // Every score meets 500 freshly drawn groups of opponents, and a tie counts as a win.
            double WinsAgainst(int others) => matches.Select(Score).Average(score => Enumerable.Range(0, Meetings).Average(_ => score >= BestOf(others) ? 1 : 0));
        }

        Drop[] Play(Player player, Func<Player, BallColor?> drop)
        {
            var drops = new List<Drop>();
            // Time is looked at only between drops, so one begun just before the end is still
            // finished and counted.
            while (drops.Count < game.Grabs && player.Time < game.Seconds)
            {
                var ball = drop(player);
                drops.Add(new Drop(player.HadLight, ball));
            }
            return [.. drops];
        }

        int BestOf(int others)
        {
            var seats = new List<SimulatedSeat>();
            while (seats.Count < others)
                seats.Add(opponents.Seat(seats, game.Grabs));
            // Opponents use up all their grabs before their scores are compared.
            foreach (var seat in seats)
                while (seat.Grabs > 0)
                    seat.Grab(luck);
            return seats.Max(seat => seat.Score);
        }
    }

    static int Score(Drop[] match) => match.Sum(drop => drop.Ball is { } ball ? Luck.Points(ball) : 0);

    /// <summary>
    /// Average throws on an empty sequence, so there must be at least one drop.
    /// </summary>
    static double Caught(IEnumerable<Drop> drops) => drops.Average(drop => drop.Ball is null ? 0 : 1);
}
