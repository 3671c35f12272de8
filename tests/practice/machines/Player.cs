using Jitter2.LinearMath;
using Practice.Machines;

namespace Practice.Tests.Machines;

/// <summary>Plays the machine as a person does: looks for a ball, steers with the four keys, lets the claw settle, drops it.</summary>
sealed class Player(ClawSimulation machine, int seed)
{
    static readonly TimeSpan Glance = TimeSpan.FromSeconds(1) / 30;
    const float BrakingDistance = 0.4f;

    readonly Random random = new(seed);

    /// <summary>How far off a person's eye and thumb are, in ball diameters.</summary>
    public float Error { get; init; } = 0.12f;
    public Action? EachGlance { get; init; }

    /// <summary>Aims at a ball that lies open, or anywhere at all, and gives what the chute's sensor saw.</summary>
    public BallColor? Play(bool aims)
    {
        Assert.True(machine.StartGrab());
        JVector target = aims ? PickBall() : new JVector(Spread(2.8f), 0, Spread(1.8f));
        Steer(target.X + Spread(Error), place => place.X, Direction.Left, Direction.Right);
        Steer(target.Z + Spread(Error), place => place.Z, Direction.Forward, Direction.Back);
        machine.Advance(TimeSpan.FromSeconds(aims ? 0.8 : 0), _ => { });
        Assert.True(machine.Catch());
        BallColor? result = null;
        bool isOver = false;
        for (int i = 0; i < 30 * 12 && !isOver; i++) { machine.Advance(Glance, ball => (result, isOver) = (ball, true)); EachGlance?.Invoke(); }
        Assert.True(isOver);
        return result;
    }

    /// <summary>A ball that nothing covers, away from the panes and the chute.</summary>
    JVector PickBall()
    {
        Ball[] balls = [.. machine.Pit.Balls.Where(ball => !ball.IsOut)];
        return balls.Select(ball => ball.Body.Position)
            .Where(place => MathF.Abs(place.X) < 2.8f && MathF.Abs(place.Z) < 1.8f && (place.X > -0.4f || place.Z < -0.6f))
            .Where(place => !balls.Any(other => other.Body.Position.Y > place.Y + 0.3f && Flat(other.Body.Position - place) < 0.8f))
            .OrderByDescending(place => place.Y + random.NextSingle() * 0.5f)
            .First();
    }

    void Steer(float target, Func<JVector, float> along, Direction less, Direction more)
    {
        for (int i = 0; i < 30 * 5; i++)
        {
            float way = target - along(machine.Claw.TrolleyPosition);
            if (MathF.Abs(way) < BrakingDistance) break;
            machine.Press(way < 0 ? less : more);
            machine.Advance(Glance, _ => { });
        }
        machine.Stop();
        machine.Advance(TimeSpan.FromSeconds(0.3), _ => { });
        // The last bit goes in short taps.
        for (int i = 0; i < 12; i++)
        {
            float way = target - along(machine.Claw.TrolleyPosition);
            if (MathF.Abs(way) < 0.08f) break;
            machine.Press(way < 0 ? less : more);
            machine.Advance(TimeSpan.FromSeconds(MathF.Sqrt(MathF.Abs(way) / 14)), _ => { });
            machine.Stop();
            machine.Advance(TimeSpan.FromSeconds(0.25), _ => { });
        }
    }

    static float Flat(JVector way) => MathF.Sqrt(way.X * way.X + way.Z * way.Z);

    float Spread(float reach) => (random.NextSingle() * 2 - 1) * reach;
}
