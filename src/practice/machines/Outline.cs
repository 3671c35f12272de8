/*
 * Joins points into a path, left open or closed; Detach lets the path outlive its builder, and the
 * caller disposes it.
 */
using SkiaSharp;

namespace Practice.Machines;

static class Outline
{
    public static SKPath Line(params ReadOnlySpan<SKPoint> points) => Build(points, false);

    public static SKPath Area(params ReadOnlySpan<SKPoint> points) => Build(points, true);

    static SKPath Build(ReadOnlySpan<SKPoint> points, bool close)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(points, close);
        return builder.Detach();
    }
}
