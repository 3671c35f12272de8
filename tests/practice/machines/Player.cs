using Jitter2.LinearMath;
using Practice.Machines;
using Xunit;

namespace Practice.Tests.Machines;

/// <summary>Plays a machine as a person does: looks for a ball, steers with the four keys, lets the claw settle, drops it.</summary>
sealed class Player(ClawSimulation machine, int seed)
{
    const float BrakingDistance = 0.4f;

    /// <summary>How far off a person's eye and thumb are, in ball diameters.</summary>
    const float Error = 0.12f;

    const float Glance = 1 / 30f;

    readonly Random random = new(seed);

    /// <summary>How long he has played, in seconds.</summary>
    public float Time { get; private set; }

    /// <summary>Whether the lamp lit a ball when he last dropped the claw.</summary>
    public bool HadLight { get; private set; }

    /// <summary>Steers for a ball that lies open until the lamp lights one, and drops the claw on it.</summary>
    public BallColor? PlayForLight(bool atTheGlass = false)
    {
        Assert.True(machine.StartGrab());
        var target = PickBall(atTheGlass);
        for (var tries = 0; tries < 4 && machine.Lit is null; tries++)
        {
            SteerTo(target.X + Spread(Error), target.Z + Spread(Error));
            Wait(1);
        }
        return Drop();
    }

    /// <summary>Lets the claw come to rest somewhere before it drops.</summary>
    public BallColor? PlayAimlessly()
    {
        Assert.True(machine.StartGrab());
        SteerTo(Spread(2.7f), Spread(1.6f));
        Wait(2);
        return Drop();
    }

    /// <summary>Drops the claw where it hangs, and gives what the chute's sensor saw.</summary>
    public BallColor? Drop()
    {
        Assert.True(machine.StartGrab());
        HadLight = machine.Lit is not null;
        Assert.True(machine.Catch());
        BallColor? result = null;
        var isOver = false;
        for (var i = 0; i < 30 * 12 && !isOver; i++)
            Wait(Glance, ball => (result, isOver) = (ball, true));
        Assert.True(isOver, "The drop did not end");
        return result;
    }

    void SteerTo(float x, float z)
    {
        Steer(x, place => place.X, Direction.Left, Direction.Right);
        Steer(z, place => place.Z, Direction.Forward, Direction.Back);
    }

    /// <summary>A ball that nothing covers, away from the chute.</summary>
    JVector PickBall(bool atTheGlass)
    {
        JVector[] balls = [.. machine.Pit.Balls.Where(ball => !ball.IsOut).Select(ball => ball.Body.Position)];
        return balls
            .Where(place => atTheGlass == (MathF.Abs(place.X) >= 2.6f || MathF.Abs(place.Z) >= 1.5f) && (place.X > -0.4f || place.Z < -0.6f))
            .Where(place => !balls.Any(other => other.Y > place.Y + 0.3f && Flat(other - place) < 0.8f))
            .MaxBy(place => place.Y + random.NextSingle() * 0.5f);
    }

    void Steer(float target, Func<JVector, float> along, Direction less, Direction more)
    {
        var way = target - along(machine.Claw.TrolleyPosition);
        for (var i = 0; i < 30 * 5 && MathF.Abs(way) > BrakingDistance; i++)
        {
            machine.Press(way < 0 ? less : more);
            Wait(Glance);
            way = target - along(machine.Claw.TrolleyPosition);
        }
        machine.Stop();
        Wait(0.3f);
        // The last bit goes in short taps.
        for (var i = 0; i < 12; i++)
        {
            way = target - along(machine.Claw.TrolleyPosition);
            if (MathF.Abs(way) < 0.08f)
                break;
            machine.Press(way < 0 ? less : more);
            Wait(MathF.Sqrt(MathF.Abs(way) / 14));
            machine.Stop();
            Wait(0.25f);
        }
    }

    void Wait(float seconds, Action<BallColor?>? ended = null)
    {
        machine.Advance(TimeSpan.FromSeconds(seconds), ended ?? (_ => { }));
        Time += seconds;
    }

    static float Flat(JVector way) => MathF.Sqrt(way.X * way.X + way.Z * way.Z);

    float Spread(float reach) => (random.NextSingle() * 2 - 1) * reach;
}
