using System.Numerics;

namespace Practice.Machines;

/// <summary>
/// The camera's place and lens: high in front of the glass, looking down on the balls, shifted rather than tilted so that upright edges stay upright.
/// </summary>
static class Lens
{
    public const int Width = 720, Height = 1280;
    const float FocalLength = 690, Horizon = -20;
    static readonly Vector3 Eye = new(0, 11.2f, 9.9f);

    /// <summary>Where a point of the cabinet lies in the picture, and how many pixels one unit measures there.</summary>
    public static (float X, float Y, float Scale) Project(Vector3 point)
    {
        var scale = FocalLength / (Eye.Z - point.Z);
        return (Width / 2f + point.X * scale, Horizon + (Eye.Y - point.Y) * scale, scale);
    }

    public static float Distance(Vector3 point) => Vector3.Distance(Eye, point);

    /// <summary>How round a level circle looks from above: 0 is a line, 1 a full circle.</summary>
    public static float Roundness(Vector3 point) => (Eye.Y - point.Y) / (Eye.Z - point.Z);
}
