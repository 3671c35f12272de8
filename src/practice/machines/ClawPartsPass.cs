using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Practice.Machines;

/// <summary>The claw's parts pass through each other: their hinges hold them, not contacts.</summary>
sealed class ClawPartsPass : IBroadPhaseFilter
{
    public bool Filter(IDynamicTreeProxy first, IDynamicTreeProxy second) =>
        !(first is RigidBodyShape { RigidBody.Tag: Claw } && second is RigidBodyShape { RigidBody.Tag: Claw });
}
