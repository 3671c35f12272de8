/*
 * Checks the geometry of rectangles: offsets, corners, parents and pivots. The tests set
 * properties on a box from NewBox and read the results at once, without stepping the loop, so the
 * values must be worked out on demand. Local values are canvas units, world values are window
 * pixels, and two units make one pixel.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class RectTransformTests : LoopTest
{
    [Fact]
    public void Offsets_hold_exactly_after_a_change_of_pivot_anchors_or_size()
    {
        var rect = NewBox(NewCanvas(), 0, 0, 100, 100).Transform;
        rect.Pivot = new Vector2(0.2f, 0.9f);
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new Vector2(12, 20);
        rect.OffsetMax = new Vector2(-30, -40);
        Assert.True(Vector2.Distance(new Vector2(12, 20), rect.OffsetMin) < 0.001f && Vector2.Distance(new Vector2(-30, -40), rect.OffsetMax) < 0.001f);
        // Stretched over the canvas of 1080 x 2160, the offsets take 12 + 30 from the width and 20
        // + 40 from the height.
        Assert.Equal(new Vector2(1080 - 42, 2160 - 60), rect.Rect.Size);

        // The size asked for is the final width, so the stretch of the anchors has to be
        // subtracted inside.
        rect.SetSize(Axis.Horizontal, 328);
        Assert.Equal(328, rect.Rect.Width, 3);
    }

    [Fact]
    public void Corners_are_window_pixels_from_the_lower_left()
    {
        var rect = NewBox(NewCanvas(), 100, 200, 300, 400).Transform;
        var corners = new Vector3[4];
        rect.WorldCorners(corners);
        // The order is lower left, upper left, upper right, lower right.
        Assert.Equal([new(50, 100, 0), new(50, 300, 0), new(200, 300, 0), new(200, 100, 0)], corners);
        Assert.True(rect.Contains(new Vector2(51, 101)));
        Assert.False(rect.Contains(new Vector2(49, 101)));
    }

    [Fact]
    public void A_new_parent_keeps_the_place_on_request()
    {
        var canvas = NewCanvas();
        var outer = NewBox(canvas, 500, 500, 100, 100).Transform;
        outer.LocalScale = new Vector3(2, 2, 1);
        outer.LocalAngles = new Vector3(0, 0, 90);
        var rect = NewBox(canvas, 100, 200, 50, 50).Transform;
        var (place, scale) = (rect.Position, rect.WorldScale);
        // To look unchanged under a parent of scale 2 turned by 90 degrees, the child must take up
        // half the scale and the opposite turn.
        rect.SetParent(outer, true);
        Assert.Equal(place.X, rect.Position.X, 2);
        Assert.Equal(place.Y, rect.Position.Y, 2);
        Assert.Equal(scale, rect.WorldScale);
        Assert.Equal(0, rect.Angles.Z, 3);
    }

    [Fact]
    public void A_pivot_moves_the_rectangle_unless_the_place_is_kept()
    {
        var rect = NewBox(NewCanvas(), 100, 100, 200, 100).Transform;
        rect.SetPivot(new Vector2(1, 0), true);
        Assert.Equal(50, rect.ToWorld(new Vector3(rect.Rect.XMin, 0, 0)).X);
        // The pivot stands at x 300 after the first call. Centring 200 units on it puts the left
        // edge at 200 units, which is pixel 100.
        rect.Pivot = new Vector2(0.5f, 0);
        Assert.Equal(100, rect.ToWorld(new Vector3(rect.Rect.XMin, 0, 0)).X);
    }
}
