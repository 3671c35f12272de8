namespace Practice.Machines;

/// <summary>
/// The machine's measures. One unit is a ball's diameter (10 cm); x runs to the player's right, y up from the pit's floor,
/// z towards the player, with the origin in the middle of the floor.
/// </summary>
static class Cabinet
{
    public const float Gravity = 98;
    public const float BallRadius = 0.5f;

    public const float HalfWidth = 3.6f;
    public const float HalfDepth = 2.5f;

    /// <summary>Where the cable leaves the trolley.</summary>
    public const float TrolleyHeight = 9.6f;

    /// <summary>The chute takes the front left corner: everything left of and in front of these two panes.</summary>
    public const float ChuteRight = -1.6f;
    public const float ChuteBack = 0.6f;
    public const float ChuteRim = 3.3f;
}
