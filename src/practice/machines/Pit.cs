/*
 * Fills a physics world with static panes and shuffled balls, and then runs a cycle for the balls
 * that leave. TakeFallen finds those that sank below the sensor, marks them IsOut, parks them far
 * below and queues them; PutOneBack takes the oldest from the queue and drops it in again. The
 * given random decides the shuffle and the places, so the order of its draws is part of what a
 * seed yields.
 */
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Practice.Machines;

/// <summary>The balls, the panes that hold them, and the chute with its sensor.</summary>
sealed class Pit
{
    const float Wall = 2;
    const float SensorHeight = -1;
    const float PileHeight = 7;

    static readonly (BallColor Color, int Count)[] Stock =
        [(BallColor.Green, 36), (BallColor.Yellow, 28), (BallColor.Blue, 20), (BallColor.Red, 12), (BallColor.White, 8)];

    readonly World world;
    readonly Random random;
    readonly Queue<Ball> taken = [];

    public Pit(World world, Random random)
    {
        this.world = world;
        this.random = random;
        BuildPanes();
        Ball[] balls = [.. Stock.SelectMany(stock => Enumerable.Repeat(stock.Color, stock.Count)).Select(color => new Ball(color, CreateBall()))];
        random.Shuffle(balls);
        Balls = balls;
        // i / 20 is a whole number, so the balls start in layers of 20, 1.1 apart: 0 to 19 at
        // height 1, the last of the 104 at 6.5.
        for (var i = 0; i < balls.Length; i++)
            balls[i].Body.Position = OpenPlace(1 + i / 20 * 1.1f);
    }

    public IReadOnlyList<Ball> Balls { get; }

    /// <summary>The balls that fell through the sensor since the last look; they wait outside until they are put back.</summary>
    public IEnumerable<Ball> TakeFallen()
    {
        // Runs only as the caller enumerates: stopping early leaves the later balls for the next
        // look.
        for (var i = 0; i < Balls.Count; i++)
        {
            var ball = Balls[i];
            if (ball.IsOut || ball.Body.Position.Y > SensorHeight)
                continue;
            ball.IsOut = true;
            ball.Body.AffectedByGravity = false;
            ball.Body.Velocity = JVector.Zero;
            // The index gives each parked ball a spot of its own, 3 apart; with gravity off it
            // stays there.
            ball.Body.Position = new JVector(3 * i, -50, 0);
            taken.Enqueue(ball);
            yield return ball;
        }
    }

    /// <summary>Drops one taken ball back in from above.</summary>
    public void PutOneBack()
    {
        if (!taken.TryDequeue(out var ball))
            return;
        ball.Body.Position = OpenPlace(PileHeight);
        ball.Body.AffectedByGravity = true;
        // Already falling: the engine would put a ball at rest to sleep in the air.
        ball.Body.Velocity = new JVector(0, -3, 0);
        ball.Body.SetActivationState(true);
        ball.IsOut = false;
    }

    public bool HasTaken => taken.Count > 0;

    /// <summary>Anywhere but above the chute.</summary>
    JVector OpenPlace(float height)
    {
        const float width = Cabinet.HalfWidth - 0.6f, depth = Cabinet.HalfDepth - 0.6f;
        // Draws again until the place is 0.7 clear of the chute, to its right or behind it, so the
        // number of draws varies.
        while (true)
        {
            float x = (random.NextSingle() * 2 - 1) * width, z = (random.NextSingle() * 2 - 1) * depth;
            if (x > Cabinet.ChuteRight + 0.7f || z < Cabinet.ChuteBack - 0.7f)
                return new JVector(x, height, z);
        }
    }

    RigidBody CreateBall()
    {
        var body = world.CreateRigidBody();
        body.AddShape(new SphereShape(Cabinet.BallRadius));
        // Needs the shape first, as the inertia for mass 1 is worked out from it.
        body.SetMassInertia(1);
        body.Friction = 0.1f;
        body.Restitution = 0.1f;
        body.Damping = (0.003f, 0.02f);
        return body;
    }

    void BuildPanes()
    {
        const float w = Cabinet.HalfWidth, d = Cabinet.HalfDepth, high = 12, low = -3;
        AddBox(-w - Wall, -w, low, high, -d - Wall, d + Wall);
        AddBox(w, w + Wall, low, high, -d - Wall, d + Wall);
        AddBox(-w - Wall, w + Wall, low, high, -d - Wall, -d);
        AddBox(-w - Wall, w + Wall, low, high, d, d + Wall);
        // Two slabs make the floor and leave open the corner left of ChuteRight and in front of
        // ChuteBack, where a ball can sink past the sensor.
        AddBox(-w - Wall, w + Wall, -Wall, 0, -d - Wall, Cabinet.ChuteBack);
        AddBox(Cabinet.ChuteRight, w + Wall, -Wall, 0, Cabinet.ChuteBack, d + Wall);
        AddBox(-w, Cabinet.ChuteRight, 0, Cabinet.ChuteRim, Cabinet.ChuteBack - 0.1f, Cabinet.ChuteBack);
        AddBox(Cabinet.ChuteRight, Cabinet.ChuteRight + 0.1f, 0, Cabinet.ChuteRim, Cabinet.ChuteBack - 0.1f, d);
    }

    void AddBox(float left, float right, float bottom, float top, float back, float front)
    {
        var body = world.CreateRigidBody();
        body.AddShape(new BoxShape(right - left, top - bottom, front - back));
        body.Position = new JVector((left + right) / 2, (bottom + top) / 2, (back + front) / 2);
        body.MotionType = MotionType.Static;
        body.Friction = 0.2f;
    }
}
