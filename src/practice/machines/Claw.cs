/*
 * Builds the claw from rigid bodies and constraints, then steers it only through targets. The
 * constructor hangs the hub from the trolley and joins three fingers to it by servo hinges; this
 * order matters, since fingers are placed from the hub and hinges from the fingers. Later the
 * trolley's velocity, the cable's length and Open or Close set what is wanted, and the world's
 * steps work out the movement. IsSlack and IsStill read the result back.
 */
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;

namespace Practice.Machines;

/// <summary>
/// A hub on a cable with three fingers. Gravity, the cable's length and the fingers' motors are all that moves it,
/// so it swings, settles on the balls and holds only what its fingers really hold.
/// </summary>
sealed class Claw
{
    public const float HubRadius = 0.55f, HubHeight = 0.9f, FingerRadius = 0.09f;
    /// <summary>
    /// Radians outwards from the closed pose, which is 0.
    /// </summary>
    const float OpenAngle = 0.62f, LooseAngle = 0.3f;

    /// <summary>A closed finger from its hinge to its tip, in the plane through the hub's axis: distance from the axis, height from the hub's middle.</summary>
    public static readonly (float Out, float Up)[] FingerLine = [(0.42f, -0.45f), (0.78f, -0.95f), (0.66f, -1.55f), (0.14f, -1.98f)];

    /// <summary>
    /// A third of a turn apart: one finger points to the back, two towards the front right and
    /// left.
    /// </summary>
    public static readonly float[] Azimuths = [-MathF.PI / 2, MathF.PI / 6, MathF.PI * 5 / 6];
    /// <summary>
    /// The origin of a finger's body, in the same plane as FingerLine; shapes and drawing are
    /// relative to it.
    /// </summary>
    public static readonly JVector FingerMiddle = new(0.75f, -1.3f, 0);

    readonly RigidBody trolley;
    readonly DistanceLimit cable;
    readonly HingeJoint[] hinges;

    public Claw(World world, float cableLength)
    {
        trolley = world.CreateRigidBody();
        // Kinematic, so it follows its set velocity and the hub's weight cannot pull it.
        trolley.MotionType = MotionType.Kinematic;
        trolley.Position = new JVector(0, Cabinet.TrolleyHeight, 0);

        Hub = world.CreateRigidBody();
        Hub.Tag = this;
        Hub.AddShape(new CylinderShape(HubHeight, HubRadius));
        Hub.SetMassInertia(14);
        // Puts the hub's top, where the cable is fixed, exactly one cable length below the
        // trolley.
        Hub.Position = new JVector(0, Cabinet.TrolleyHeight - cableLength - HubHeight / 2, 0);
        Hub.Damping = (0.008f, 0.03f);
        Hub.Friction = 0.1f;

        cable = world.CreateConstraint<DistanceLimit>(trolley, Hub);
        // The distance may fall short of the target but not exceed it, so the cable pulls and
        // never pushes.
        cable.Initialize(trolley.Position, Hub.Position + new JVector(0, HubHeight / 2, 0), new LinearLimit(-100, 0));
        var upright = world.CreateConstraint<FixedAngle>(trolley, Hub);
        upright.Initialize();
        upright.Softness = 0.004f;
        upright.Bias = 0.05f;

        Fingers = [.. Azimuths.Select(azimuth => CreateFinger(world, azimuth))];
        hinges = [.. Fingers.Select(finger =>
        {
            // Turning the finger's plane around the hub gives the hinge point, and the plane's
            // normal gives the axis, so each finger swings straight in and out.
            var anchor = Hub.Position + JVector.Transform(new JVector(FingerLine[0].Out, FingerLine[0].Up, 0), finger.Orientation);
            var axis = JVector.Transform(JVector.UnitZ, finger.Orientation);
            return new HingeJoint(world, Hub, finger, anchor, axis, new AngularLimit((JAngle)(-0.1f), (JAngle)(OpenAngle + 0.1f)), JointDrive.Servo);
        })];
        // Must follow the hinges, which Drive loops over.
        Open();
    }

    public RigidBody Hub { get; }
    public RigidBody[] Fingers { get; }
    public JVector TrolleyPosition => trolley.Position;
    public JVector TrolleyVelocity { get => trolley.Velocity; set => trolley.Velocity = value; }

    public float CableLength
    {
        get => cable.TargetDistance;
        set
        {
            // A hub that has fallen asleep would not react to the new length, so it is woken as
            // well.
            cable.TargetDistance = value;
            Hub.SetActivationState(true);
        }
    }

    /// <summary>The hub rests on something: the cable hangs loose.</summary>
    public bool IsSlack => cable.Distance < cable.TargetDistance - 0.3f;

    public bool IsStill => !Hub.IsActive;
    /// <summary>
    /// What was last ordered, not where the fingers are by now.
    /// </summary>
    public bool IsOpen { get; private set; }

    public void Open() => Drive(OpenAngle, 300);

    public void Close(bool isTight) => Drive(isTight ? 0 : LooseAngle, 4000);

    void Drive(float angle, float torque)
    {
        // Exact comparison works because Open passes this very constant.
        IsOpen = angle == OpenAngle;
        Hub.SetActivationState(true);
        foreach (var hinge in hinges)
        {
            hinge.Servo!.TargetAngle = (JAngle)angle;
            hinge.Servo.MaximumTorque = torque;
        }
    }

    RigidBody CreateFinger(World world, float azimuth)
    {
        var finger = world.CreateRigidBody();
        finger.Tag = this;
        // One capsule for each stretch between neighbouring points. Capsules stand along y, so
        // each is turned into its stretch and moved to the middle of it.
        for (var i = 1; i < FingerLine.Length; i++)
        {
            var from = new JVector(FingerLine[i - 1].Out, FingerLine[i - 1].Up, 0) - FingerMiddle;
            var to = new JVector(FingerLine[i].Out, FingerLine[i].Up, 0) - FingerMiddle;
            var along = to - from;
            var turn = JQuaternion.CreateFromToRotation(JVector.UnitY, JVector.Normalize(along));
            finger.AddShape(new TransformedShape(new CapsuleShape(FingerRadius, along.Length()), (from + to) * 0.5f, JMatrix.CreateFromQuaternion(turn)));
        }
        finger.SetMassInertia(1.5f);
        finger.Friction = 0.5f;
        // The minus sign is needed because a positive turn about y carries x towards -z; an
        // azimuth of 30 degrees thus points right and to the front.
        finger.Orientation = JQuaternion.CreateRotationY(-azimuth);
        finger.Position = Hub.Position + JVector.Transform(FingerMiddle, finger.Orientation);
        return finger;
    }
}
