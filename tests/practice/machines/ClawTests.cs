/*
 * Checks the rules of the claw, mostly on ClawSimulation, which moves only when a test advances
 * it, and at the end on ClawMachine, which runs by a clock. Player does the steering and dropping
 * where a test needs a person's play; the others give the commands themselves. Seeds are fixed
 * throughout, so limits such as shares and counts are tried on the same machines each time.
 */
using System.Collections.Concurrent;
using Practice.Machines;
using Xunit;

namespace Practice.Tests.Machines;

[Collection(nameof(BusyTests))]
public class ClawTests
{
    [Fact]
    public void The_claw_brings_what_its_lamp_lights_and_that_is_more_for_beginners()
    {
        static ILookup<bool, bool> Wins(Func<Player, BallColor?> play, bool isBeginner = false)
        {
            // Six machines with 12 drops each give 72 results, grouped by whether the lamp was
            // lit. The bag takes them from several threads; their order is lost, but only shares
            // and counts are used.
            var drops = new ConcurrentBag<(bool HadLight, bool HasWon)>();
            Parallel.For(0, 6, number =>
            {
                using var machine = new ClawSimulation(number) { HasWideLamp = isBeginner };
                var player = new Player(machine, number);
                for (var i = 0; i < 12; i++)
                {
                    var hasWon = play(player) is not null;
                    drops.Add((player.HadLight, hasWon));
                }
            });
            return drops.ToLookup(drop => drop.HadLight, drop => drop.HasWon);
        }

        static double Share(IEnumerable<bool> wins) => wins.Average(hasWon => hasWon ? 1 : 0);

        // Both ways of playing get machines and players with the same seeds, 0 to 5, so the
        // difference comes from the aiming.
        ILookup<bool, bool> aimed = Wins(player => player.PlayForLight()), blind = Wins(player => player.PlayAimlessly());
        Assert.InRange(Share(aimed[true]), 0.85, 1);
        Assert.InRange(Share(blind[false]), 0, 0.1);
        Assert.True(aimed[true].Count() > 2 * blind[true].Count(), "Light comes by itself");
        Assert.True(Wins(player => player.PlayAimlessly(), isBeginner: true)[true].Count() > 1.4 * blind[true].Count(), "Beginners have no luck");

        var atTheGlass = Wins(player => player.PlayForLight(atTheGlass: true));
        Assert.InRange(Share(atTheGlass[true]), 0.85, 1);
        // More than twice as many lit as dark among 72 drops means at least 49 lit ones.
        Assert.True(atTheGlass[true].Count() > 2 * atTheGlass[false].Count(), $"Balls at the glass stay dark: {atTheGlass[false].Count()} of 72");
    }

    [Fact]
    public void The_same_seed_and_commands_bring_the_same_balls()
    {
        static BallColor?[] Play()
        {
            using var machine = new ClawSimulation(3);
            var player = new Player(machine, 3);
            // Five drops in a row on one machine, so a difference in an early drop can also show
            // in the later ones.
            return [.. Enumerable.Range(0, 5).Select(_ => player.PlayForLight())];
        }

        Assert.Equal(Play(), Play());
    }

    [Fact]
    public void After_a_drop_the_claw_hangs_over_the_middle_ready_for_the_next_one()
    {
        using var machine = new ClawSimulation(2);
        new Player(machine, 2).PlayForLight();
        Assert.True(machine.StartGrab());
        // The drop has only just ended when PlayForLight returns; the claw gets one more simulated
        // second to come to hang.
        machine.Advance(TimeSpan.FromSeconds(1), _ => { });
        Assert.InRange(machine.Claw.TrolleyPosition.X, -0.2f, 0.2f);
        Assert.InRange(machine.Claw.TrolleyPosition.Z, -0.2f, 0.2f);
    }

    [Fact]
    public void What_has_fallen_is_known_before_the_claw_is_back()
    {
        static (double Known, double End) Drop(int seed)
        {
            using var machine = new ClawSimulation(seed) { HasWideLamp = true };
            machine.StartGrab();
            machine.Catch();
            // known ends up as the last step at which Caught was still null, end as the step in
            // which the grab was reported over, both in simulated seconds and in steps of 0.1.
            double known = 0, end = 0;
            for (double time = 0; end == 0; time += 0.1)
            {
                machine.Advance(TimeSpan.FromSeconds(0.1), _ => end = time);
                if (machine.Caught is null)
                    known = time;
            }
            return (known, end);
        }

        // One seed of ten is enough: where Caught stays null to the end, Known equals End and the
        // drop proves nothing.
        Assert.Contains(Enumerable.Range(0, 10).Select(Drop), drop => drop.Known < drop.End - 1);
    }

    [Fact]
    public void Taken_balls_come_back_and_none_is_ever_lost()
    {
        using var machine = new ClawSimulation(5);
        var player = new Player(machine, 5);
        var wins = 0;
        for (var grab = 0; grab < 10; grab++)
            if (player.PlayForLight() is not null)
                wins++;
        // Without a single win no ball would have left the pit, and the checks below would show
        // nothing about coming back.
        Assert.NotEqual(0, wins);
        machine.CloseGrab();
        // The grab is closed first, then the balls get 15 simulated seconds to return and settle
        // before each one is looked for inside the cabinet.
        machine.Advance(TimeSpan.FromSeconds(15), _ => { });

        Assert.All(machine.Pit.Balls, ball =>
        {
            Assert.False(ball.IsOut);
            Assert.InRange(ball.Body.Position.X, -Cabinet.HalfWidth, Cabinet.HalfWidth);
            Assert.InRange(ball.Body.Position.Y, 0, 5);
            Assert.InRange(ball.Body.Position.Z, -Cabinet.HalfDepth, Cabinet.HalfDepth);
        });
        Assert.True(machine.IsAtRest, "The machine can't go to sleep");
    }

    [Fact]
    public void A_machine_serves_one_player_and_hears_nothing_but_stop_while_it_drops()
    {
        // The clock is made with speed 20, while the wait for the end of the drop further down is
        // limited to ten real seconds.
        using var machine = new ClawMachine("m1", 1, new TestClock(20));
        using var ended = new ManualResetEventSlim();
        machine.GrabEnded += _ => ended.Set();

        Assert.True(machine.TryTake());
        Assert.False(machine.TryTake());
        // Taking the machine is not enough to steer it; the same command is accepted once a grab
        // has started.
        Assert.False(machine.Press(Direction.Left));
        Assert.True(machine.StartGrab());
        Assert.True(machine.Press(Direction.Left));
        Assert.True(machine.Catch());
        Assert.True(machine.IsDropping);
        Assert.False(machine.Press(Direction.Left));
        Assert.False(machine.StartGrab());
        // A stop in the middle of a drop must not keep the grab from ending, after which the next
        // can start without taking the machine again.
        machine.Stop();
        Assert.True(ended.Wait(TimeSpan.FromSeconds(10)));
        Assert.True(machine.StartGrab());

        machine.Release();
        Assert.True(machine.IsFree);
        // The machine is free at this point, so the refusal can come only from its being off.
        machine.IsOn = false;
        Assert.False(machine.TryTake());
    }
}
