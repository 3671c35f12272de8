using Jitter2;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Practice.Machines;

/// <summary>The machine's inside and its controller, in fixed steps: the same seed and commands give the same balls.</summary>
sealed class ClawSimulation : IDisposable
{
    const float StepTime = 1f / 120;
    const float HangingCable = 3.2f, LongestCable = 8.4f;
    const float TravelSpeed = 3.4f, TravelAcceleration = 14, CarrySpeed = 2.8f, CarryAcceleration = 8;
    const float LowerSpeed = 2.8f, LowerAcceleration = 12, LiftSpeed = 2.8f;
    const float SideMargin = 0.9f, Stickiness = 200;

    /// <summary>The hub stops this far above the ball's middle, so that it does not push away what it came for.</summary>
    const float PalmHeight = 1.12f;
    const float FingerReach = 2.2f;

    static readonly JVector Home = JVector.Zero;
    static readonly JVector AboveChute = new(Cabinet.ChuteRight - 0.85f, 0, (Cabinet.ChuteBack + Cabinet.HalfDepth) / 2);

    enum Phase { Waiting, Steering, Lowering, Closing, Lifting, Carrying, Releasing, Returning }

    readonly World world = new() { Gravity = new JVector(0, -Cabinet.Gravity, 0), SubstepCount = 2, SolveMode = SolveMode.Deterministic };
    Phase phase;
    Direction? pressed;
    RigidBody? aimedAt;
    BallColor? caught;
    double due;
    float phaseTime, slackTime, refillTime, offCentre;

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

    /// <summary>Whatever the fingers have closed on stays in them, however badly the player has aimed.</summary>
    public bool HoldsFirmly { get; set; }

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
            if (caught is null || ball.Color > caught)
                caught = ball.Color;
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
                Travel(JVector.Zero, TravelAcceleration);
                Lower();
                break;
            case Phase.Closing:
                Claw.Close(1);
                if (phaseTime > 0.6f)
                    Enter(Phase.Lifting);
                break;
            case Phase.Lifting:
                if (phaseTime > 0.35f)
                    Claw.Close(Firmness);
                Cling();
                Claw.CableLength = MathF.Max(HangingCable, Claw.CableLength - LiftSpeed * StepTime);
                if (Claw.CableLength <= HangingCable)
                    Enter(Phase.Carrying);
                break;
            case Phase.Carrying:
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

    /// <summary>Good aim pays: the motors hold firmly what hung right below the hub, and let slip what was caught by its edge.</summary>
    float Firmness => HoldsFirmly ? 1 : Math.Clamp((0.28f - offCentre) / 0.2f, 0, 1);

    /// <summary>The rubber caps stick a little to a ball that they hold evenly.</summary>
    void Cling()
    {
        if (aimedAt is null)
            return;
        var way = Claw.Hub.Position - aimedAt.Position;
        way.Y -= PalmHeight;
        if (way.Length() < 0.7f)
            aimedAt.AddForce(way * (Stickiness * Firmness));
    }

    void Lower()
    {
        Claw.CableLength += MathF.Min(LowerSpeed, LowerAcceleration * phaseTime) * StepTime;
        slackTime = Claw.IsSlack ? slackTime + StepTime : 0;
        aimedAt = BallBelow();
        var below = aimedAt?.Position - Claw.Hub.Position;
        // Once the fingers are among the balls they push them about: aim is judged before.
        if (below is null)
            offCentre = 1;
        else if (below.Value.Y < -FingerReach)
            offCentre = Flat(below.Value);
        if ((below is null || below.Value.Y < -PalmHeight) && slackTime < 0.25f && Claw.CableLength < LongestCable)
            return;
        Claw.CableLength = Cabinet.TrolleyHeight - Claw.Hub.Position.Y - Claw.HubHeight / 2;
        Enter(Phase.Closing);
    }

    /// <summary>The ball that the hub would come to first, or null over bare floor.</summary>
    RigidBody? BallBelow() => Pit.Balls.Select(ball => ball.Body).Where(ball => Aside(ball) < 0.8f).MaxBy(ball => ball.Position.Y - Aside(ball));

    float Aside(RigidBody ball) => Flat(ball.Position - Claw.Hub.Position);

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
        if (MathF.Abs(next.X) > Cabinet.HalfWidth - SideMargin && next.X * velocity.X > 0)
            velocity.X = 0;
        if (MathF.Abs(next.Z) > Cabinet.HalfDepth - SideMargin && next.Z * velocity.Z > 0)
            velocity.Z = 0;
        Claw.TrolleyVelocity = velocity;
    }

    static float Flat(JVector way) => MathF.Sqrt(way.X * way.X + way.Z * way.Z);
}
