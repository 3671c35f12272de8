using Jitter2;
using Jitter2.LinearMath;

namespace Practice.Machines;

/// <summary>The machine's inside and its controller, in fixed steps: the same seed and commands give the same balls.</summary>
sealed class ClawSimulation : IDisposable
{
    const float StepTime = 1f / 120;
    const float HangingCable = 3.2f, LongestCable = 8.4f;
    const float TravelSpeed = 3.4f, TravelAcceleration = 14, CarrySpeed = 2.8f, CarryAcceleration = 8;
    const float LowerSpeed = 2.8f, LowerAcceleration = 12, LiftSpeed = 2.8f;
    const float Stickiness = 600, Damping = 35;

    /// <summary>How far from the middle the trolley goes: the fingers need room before the glass.</summary>
    const float TravelX = Cabinet.HalfWidth - 0.9f, TravelZ = Cabinet.HalfDepth - 0.9f;

    /// <summary>The hub stops this far above the ball's middle, so that it does not push away what it came for.</summary>
    const float PalmHeight = 1.12f;

    /// <summary>How far beside the hub's axis a ball may lie to be lit; the dearest ones ask for a steadier hand.</summary>
    const float LampReach = 0.4f, WideLampReach = 0.65f, PartForWhite = 0.6f;

    static readonly JVector Home = JVector.Zero;
    static readonly JVector AboveChute = new(Cabinet.ChuteRight - 0.85f, 0, (Cabinet.ChuteBack + Cabinet.HalfDepth) / 2);

    enum Phase { Waiting, Steering, Lowering, Closing, Lifting, Carrying, Releasing, Returning }

    readonly World world = new() { Gravity = new JVector(0, -Cabinet.Gravity, 0), SubstepCount = 2, SolveMode = SolveMode.Deterministic };
    Phase phase;
    Direction? pressed;
    Ball? aimedAt;
    BallColor? caught;
    double due;
    float phaseTime, slackTime, refillTime;

    public ClawSimulation(int seed)
    {
        world.BroadPhaseFilter = new ClawPartsPass();
        Pit = new Pit(world, new Random(seed));
        Claw = new Claw(world, HangingCable);
        for (float time = 0; time < 4; time += StepTime)
            Step(_ => { });
    }

    public Pit Pit { get; }
    public Claw Claw { get; }

    /// <summary>The lamp lights balls further aside too, so that even those who don't aim yet get most of what they drop the claw on.</summary>
    public bool HasWideLamp { get; set; }

    /// <summary>The ball that the lamp in the claw's palm lights: whoever drops the claw now gets it.</summary>
    public Ball? Lit => phase switch
    {
        Phase.Waiting or Phase.Steering => BallBelow() is { } ball && IsInLight(ball) ? ball : null,
        Phase.Lowering => aimedAt,
        _ => null,
    };

    /// <summary>The best ball that has fallen into the chute since the last <see cref="Catch"/>.</summary>
    public BallColor? Caught => caught;

    public bool IsDropping => phase >= Phase.Lowering;

    /// <summary>Nothing is left to do or to see: the claw hangs still at its place, and every ball is in the pit.</summary>
    public bool IsAtRest => phase == Phase.Waiting && !Pit.HasTaken && Claw.IsStill;

    public bool StartGrab()
    {
        if (IsDropping)
            return false;
        if (phase == Phase.Waiting)
            Enter(Phase.Steering);
        return true;
    }

    public void CloseGrab()
    {
        pressed = null;
        if (phase == Phase.Steering)
            Enter(Phase.Waiting);
    }

    public bool Press(Direction direction)
    {
        if (phase != Phase.Steering)
            return false;
        pressed = direction;
        return true;
    }

    public void Stop() => pressed = null;

    public bool Catch()
    {
        if (phase != Phase.Steering)
            return false;
        pressed = null;
        caught = null;
        slackTime = 0;
        aimedAt = Lit;
        Enter(Phase.Lowering);
        return true;
    }

    /// <summary>Runs the machine for this long; <paramref name="ended"/> hears what each finished drop brought.</summary>
    public void Advance(TimeSpan time, Action<BallColor?> ended)
    {
        for (due += time.TotalSeconds; due >= StepTime; due -= StepTime)
            Step(ended);
    }

    public void Dispose() => world.Dispose();

    void Enter(Phase next) => (phase, phaseTime) = (next, 0);

    void Step(Action<BallColor?> ended)
    {
        phaseTime += StepTime;
        foreach (var ball in Pit.TakeFallen())
        {
            if (caught is null || ball.Color > caught)
                caught = ball.Color;
            if (ball == aimedAt)
                aimedAt = null;
        }
        Refill();
        switch (phase)
        {
            case Phase.Waiting:
                TravelTo(Home, TravelSpeed, TravelAcceleration);
                break;
            case Phase.Steering:
                Travel(TravelSpeed * pressed switch
                {
                    Direction.Left => -JVector.UnitX,
                    Direction.Right => JVector.UnitX,
                    Direction.Forward => -JVector.UnitZ,
                    Direction.Back => JVector.UnitZ,
                    _ => JVector.Zero,
                }, TravelAcceleration);
                break;
            case Phase.Lowering:
                // What was lit in passing may lie a little way back.
                TravelTo(aimedAt?.Body.Position ?? Claw.TrolleyPosition, LowerSpeed, TravelAcceleration);
                Lower();
                break;
            case Phase.Closing:
                Claw.Close(isTight: true);
                if (phaseTime > 0.6f)
                    Enter(Phase.Lifting);
                break;
            case Phase.Lifting:
                // The motors let slip whatever the claw was not sent for.
                if (aimedAt is null && phaseTime > 0.35f)
                    Claw.Close(isTight: false);
                Cling();
                Claw.CableLength = MathF.Max(HangingCable, Claw.CableLength - LiftSpeed * StepTime);
                if (Claw.CableLength <= HangingCable)
                    Enter(Phase.Carrying);
                break;
            case Phase.Carrying:
                Cling();
                if (TravelTo(AboveChute, CarrySpeed, CarryAcceleration))
                    Enter(Phase.Releasing);
                break;
            case Phase.Releasing:
                Claw.Open();
                if (phaseTime > 0.5f)
                    Enter(Phase.Returning);
                break;
            case Phase.Returning:
                if (!TravelTo(Home, TravelSpeed, CarryAcceleration))
                    break;
                Enter(Phase.Waiting);
                ended(caught);
                break;
        }
        world.Step(StepTime, false);
    }

    /// <summary>The rubber caps stick to the ball that the claw was sent for, and draw it into its palm.</summary>
    void Cling()
    {
        if (aimedAt is null)
            return;
        var way = Claw.Hub.Position - aimedAt.Body.Position;
        way.Y -= PalmHeight;
        if (way.Length() < 1)
            aimedAt.Body.AddForce(way * Stickiness + (Claw.Hub.Velocity - aimedAt.Body.Velocity) * Damping);
    }

    void Lower()
    {
        Claw.CableLength += MathF.Min(LowerSpeed, LowerAcceleration * phaseTime) * StepTime;
        slackTime = Claw.IsSlack ? slackTime + StepTime : 0;
        var below = (aimedAt ?? BallBelow())?.Body.Position.Y - Claw.Hub.Position.Y;
        if ((below is null || below < -PalmHeight) && slackTime < 0.25f && Claw.CableLength < LongestCable)
            return;
        Claw.CableLength = Cabinet.TrolleyHeight - Claw.Hub.Position.Y - Claw.HubHeight / 2;
        Enter(Phase.Closing);
    }

    /// <summary>The ball that the hub would come to first, or null over bare floor.</summary>
    Ball? BallBelow() => Pit.Balls.Where(ball => !ball.IsOut && Aside(ball) < 0.8f).MaxBy(ball => ball.Body.Position.Y - Aside(ball));

    /// <summary>A ball that leans on the glass is lit where the claw comes nearest to it.</summary>
    bool IsInLight(Ball ball) => Flat(WithinReach(ball.Body.Position) - Claw.Hub.Position)
        < (HasWideLamp ? WideLampReach : LampReach) * (ball.Color == BallColor.White ? PartForWhite : 1);

    float Aside(Ball ball) => Flat(ball.Body.Position - Claw.Hub.Position);

    /// <summary>Puts taken balls back one by one while no claw is in the pit.</summary>
    void Refill()
    {
        if (IsDropping || (refillTime += StepTime) < 0.8f)
            return;
        refillTime = 0;
        Pit.PutOneBack();
    }

    bool TravelTo(JVector target, float speed, float acceleration)
    {
        var way = target - Claw.TrolleyPosition;
        way.Y = 0;
        var distance = way.Length();
        // The speed from which the trolley can still stop in time.
        Travel(distance < 0.02f ? JVector.Zero : way * (MathF.Min(speed, MathF.Sqrt(distance * acceleration)) / distance), acceleration);
        return distance < 0.05f;
    }

    void Travel(JVector wanted, float acceleration)
    {
        var change = wanted - Claw.TrolleyVelocity;
        var most = acceleration * StepTime;
        if (change.Length() > most)
            change *= most / change.Length();
        JVector velocity = Claw.TrolleyVelocity + change, next = Claw.TrolleyPosition + velocity * StepTime;
        if (MathF.Abs(next.X) > TravelX && next.X * velocity.X > 0)
            velocity.X = 0;
        if (MathF.Abs(next.Z) > TravelZ && next.Z * velocity.Z > 0)
            velocity.Z = 0;
        Claw.TrolleyVelocity = velocity;
    }

    static JVector WithinReach(JVector place) => new(Math.Clamp(place.X, -TravelX, TravelX), 0, Math.Clamp(place.Z, -TravelZ, TravelZ));

    static float Flat(JVector way) => MathF.Sqrt(way.X * way.X + way.Z * way.Z);
}
