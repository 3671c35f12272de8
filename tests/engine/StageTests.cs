/*
 * Checks what the stage draws and which graphic a touch hits. The tests build boxes on canvases,
 * step the loop and compare pixels or the count of drawings, while Stage.Hit is asked directly and
 * also answers before a first step. Boxes are placed in units from the lower left, and pixels are
 * half as many: a box of 200 units reaches up to pixel 100.
 */
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace Engine.Tests;

public class StageTests : LoopTest
{
    [Fact]
    public void A_still_screen_draws_nothing_and_a_change_draws_only_its_place()
    {
        var canvas = NewCanvas();
        var (left, right) = (NewBox(canvas, 0, 0, 100, 100), NewBox(canvas, 600, 0, 100, 100));
        Loop.Step();
        Assert.Equal((1, 1), (left.Drawings, right.Drawings));
        // Setting the same colour again must not count as a change, or a still screen would be
        // redrawn.
        left.Color = left.Color;
        Loop.Step();
        Assert.Equal((1, 1), (left.Drawings, right.Drawings));
        left.Color = new Color(1, 0, 0);
        Loop.Step();
        Assert.Equal((2, 1), (left.Drawings, right.Drawings));
        Assert.Equal(SKColors.Red, Pixel(20, 20));
    }

    [Theory]
    [InlineData("moved")]
    [InlineData("hidden")]
    [InlineData("faded")]
    [InlineData("destroyed")]
    [InlineData("behind")]
    public void What_goes_uncovers_what_lies_beneath(string how)
    {
        var canvas = NewCanvas();
        NewBox(canvas, 0, 0, 200, 200).Color = new Color(0, 0, 1);
        var group = NewBox(canvas, 0, 0, 200, 200).Object;
        var top = NewBox(group, 0, 0, 200, 200);
        // The group's own box would cover the blue one too, so only its child top is left to do
        // so.
        group.Get<Box>()!.Enabled = false;
        var fade = group.Add<CanvasGroup>();
        top.Color = new Color(1, 0, 0);
        Loop.Step();
        Assert.Equal(SKColors.Red, Pixel(20, 20));
        if (how == "moved")
            top.Transform.AnchoredPosition = new Vector2(500, 0);
        if (how == "hidden")
            group.IsActive = false;
        if (how == "faded")
            fade.Alpha = 0;
        if (how == "destroyed")
            top.Object.Destroy();
        // The first sibling is drawn first, which puts the whole group beneath the blue box.
        if (how == "behind")
            group.Transform.SiblingIndex = 0;
        Loop.Step();
        Assert.Equal(SKColors.Blue, Pixel(20, 20));
    }

    [Fact]
    public void Canvases_are_drawn_and_touched_by_their_order_also_inside_others()
    {
        var (high, low) = (NewCanvas(60), NewCanvas(50));
        var highBox = NewBox(high, 0, 0, 100, 100);
        var inner = NewBox(low, 0, 0, 100, 100);
        Assert.Same(highBox, Stage.Hit(new Vector2(10, 10)));
        // The inner canvas lives in one of order 50, yet with its own order of 65 it beats the
        // canvas of order 60.
        inner.Object.Add<Canvas>(c => (c.Order, c.OverridesOrder) = (65, true));
        Assert.Same(inner, Stage.Hit(new Vector2(10, 10)));
    }

    [Fact]
    public void A_touch_falls_through_groups_masks_and_holes_to_the_screen_below()
    {
        var below = NewBox(NewCanvas(50), 0, 0, 400, 400);
        var above = NewBox(NewCanvas(60), 0, 0, 400, 400);
        var at = new Vector2(100, 100);
        Assert.Same(above, Stage.Hit(at));

        var group = above.Object.Add<CanvasGroup>();
        Assert.Same(above, Stage.Hit(at));
        group.BlocksTouches = false;
        Assert.Same(below, Stage.Hit(at));
        group.BlocksTouches = true;
        group.Alpha = 0;
        // Being invisible does not let a touch through; BlocksTouches decides that.
        Assert.Same(above, Stage.Hit(at));

        var hole = above.Object.Add<Hole>();
        Assert.Same(below, Stage.Hit(at));
        hole.Enabled = false;
        Assert.Same(above, Stage.Hit(at));

        var mask = NewBox(above.Object, 0, 0, 50, 50);
        mask.Object.Add<Mask>();
        var inside = NewBox(mask.Object, 0, 0, 400, 400);
        Assert.Same(inside, Stage.Hit(new Vector2(10, 10)));
        // The mask ends at pixel 25. The box inside it reaches to 200, but at 100 it is cut off,
        // so the touch goes to what lies behind.
        Assert.Same(above, Stage.Hit(at));
    }

    [Fact]
    public void A_soft_mask_shows_what_is_below_as_far_as_its_picture_is_opaque()
    {
        var canvas = NewCanvas();
        var list = NewBox(canvas, 0, 0, 400, 400, "List");
        list.Enabled = false;
        NewBox(list.Object, 0, 0, 300, 300).Color = new Color(1, 0, 0);
        var window = NewBox(canvas, 0, 0, 200, 200, "Window").Object;
        window.Get<Box>()!.Remove();
        using var half = new SKPaint { Color = SKColors.White.WithAlpha(128) };
        var picture = window.Add<Image>(image => image.Sprite = Sprite.Draw("half open", (pen, size) =>
        {
            pen.Clear(SKColors.White);
            // Replaces the white instead of blending over it. With the usual mode the upper half
            // would stay opaque and the mask would not be half open.
            half.BlendMode = SKBlendMode.Src;
            pen.DrawRect(0, 0, size.X, size.Y / 2, half);
        }));
        var mask = list.Object.Add<AlphaMaskGroup>(group => group.MaskImage = picture);
        Loop.Step();
        // From below, the picture is opaque up to pixel 50, half open up to 100 and absent above.
        // The red box reaches to 150, so at 120 it is hidden by the mask alone, and touches are
        // cut there as well.
        Assert.Equal((255, 128, 0), (Pixel(50, 20).Red, Pixel(50, 80).Red, Pixel(50, 120).Red));
        Assert.Null(Stage.Hit(new Vector2(50, 120)));

        // Wherever its picture goes.
        window.Transform.AnchoredPosition = new Vector2(0, 80);
        Loop.Step();
        // Moved by 80 units, the picture begins at pixel 40: opaque up to 90 and half open up to
        // 140.
        Assert.Equal((0, 255, 128), (Pixel(50, 20).Red, Pixel(50, 60).Red, Pixel(50, 120).Red));

        mask.Enabled = false;
        Loop.Step();
        Assert.Equal((255, 255), (Pixel(50, 20).Red, Pixel(50, 140).Red));
    }

    [Fact]
    public void What_a_capture_draws_still_reaches_the_window()
    {
        var box = NewBox(NewCanvas(), 0, 0, 200, 200);
        Loop.Step();
        box.Color = new Color(1, 0, 0);
        using var captured = Application.Capture(54, 108);
        // The capture is a tenth of the window in size and its rows run from the top. Index 107 *
        // 54 is thus the lower left corner, which lies in the box.
        Assert.Equal((255, 0, 0), (captured.ReadPixels()[107 * 54].R, captured.ReadPixels()[107 * 54].G, captured.ReadPixels()[107 * 54].B));
        // The capture already brought the picture up to date without a step. The change must
        // remain noted for the window, and is used up by the first Draw.
        Assert.NotEmpty(Stage.Draw());
        Assert.Empty(Stage.Draw());
    }

    /// <summary>
    /// Turns a height from below into a row from the top: 20 becomes row 1059 of 1080.
    /// </summary>
    static SKColor Pixel(int x, int yFromBelow) => Stage.Picture.GetPixel(x, Stage.Picture.Height - 1 - yFromBelow);

    sealed class Hole : Component, ITouchFilter
    {
        public bool IsRaycastLocationValid(Vector2 screenPoint) => false;
    }
}
