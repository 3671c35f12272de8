using Jitter2.Dynamics;

namespace Practice.Machines;

sealed class Ball(BallColor color, RigidBody body)
{
    public BallColor Color => color;
    public RigidBody Body => body;

    /// <summary>Fell down the chute and has not been put back yet.</summary>
    public bool IsOut { get; set; }
}
