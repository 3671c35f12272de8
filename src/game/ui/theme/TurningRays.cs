using Engine;

namespace Game.Theme;

/// <summary>Turns the rays behind something won, slowly and without end.</summary>
public sealed class TurningRays : Component
{
    const double SecondsForARound = 24;

    protected override void OnFrame() => Transform.LocalAngles = new(0, 0, (float)(-360 * (Clock.Now / SecondsForARound % 1)));
}
