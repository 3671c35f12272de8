/*
 * Checks how presses, drags and the wheel reach buttons and lists. Each test places its controls
 * on a canvas, sends pointer input through TestInput and steps the loop so that the engine handles
 * it. The window has half as many pixels as the canvas has units, so a pointer's way counts double
 * in the list. Clicks are collected in a list that NewButton returns with the button, and
 * UpListener counts releases apart from clicks.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class InputTests : LoopTest
{
    [Fact]
    public void A_release_outside_reaches_the_pressed_button_and_is_no_click()
    {
        var (button, clicks) = NewButton(NewCanvas(), 0, 0);
        TestInput.Press(button);
        Loop.Step();
        Assert.True(button.IsPressed);
        TestInput.Release(new Vector2(500, 900));
        Loop.Step();
        Assert.False(button.IsPressed);
        Assert.Empty(clicks);
        // A whole tap afterwards shows that the button is not stuck after the lost release.
        TestInput.Tap(button);
        Assert.Single(clicks);
    }

    [Fact]
    public void A_button_that_is_disabled_while_pressed_still_hears_of_the_end_but_does_not_click()
    {
        var (button, clicks) = NewButton(NewCanvas(), 0, 0);
        var listener = button.Object.Add<UpListener>();
        TestInput.Press(button);
        Loop.Step();
        // The button lets go at once, before any frame, but the later release must still reach the
        // object that was pressed.
        button.Interactable = false;
        Assert.False(button.IsPressed);
        TestInput.Release();
        Loop.Step();
        Assert.Empty(clicks);
        Assert.Equal(1, listener.Ups);
    }

    [Fact]
    public void A_window_that_is_minimised_lets_go_of_the_pressed_button_without_a_click()
    {
        var (button, clicks) = NewButton(NewCanvas(), 0, 0);
        var listener = button.Object.Add<UpListener>();
        TestInput.Press(button);
        Loop.Step();
        TestInput.Minimise(true);
        Loop.Step();
        Assert.Equal((1, 0), (listener.Ups, clicks.Count));
    }

    [Fact]
    public void Handlers_run_in_order_though_one_fails_and_one_removes_all()
    {
        // The handler that clears Clicked does not stop the round under way, so "last" is still
        // added. The second tap then finds no handlers, which leaves two entries and one failure.
        var (button, clicks) = NewButton(NewCanvas(), 0, 0);
        button.Clicked += () => throw new InvalidOperationException("broken");
        button.Clicked += () => button.Clicked = null;
        button.Clicked += () => clicks.Add("last");
        TestInput.Tap(button);
        TestInput.Tap(button);
        Assert.Equal(["click", "last"], clicks);
        Assert.Single(Failures);
    }

    [Fact]
    public void A_group_disables_every_control_below_and_leaves_their_flags()
    {
        var canvas = NewCanvas();
        var group = canvas.Add<CanvasGroup>();
        var (button, clicks) = NewButton(canvas, 0, 0);
        group.Interactable = false;
        TestInput.Tap(button);
        // The group's flag shows in IsUsable only; the button's own Interactable stays as it was
        // set.
        Assert.True(button.Interactable && !button.IsUsable);
        group.Interactable = true;
        TestInput.Tap(button);
        Assert.Single(clicks);
    }

    [Fact]
    public void A_drag_inside_a_list_scrolls_it_through_its_buttons_without_a_click()
    {
        var scroll = NewList();
        var content = scroll.Content.Object;
        var (button, clicks) = NewButton(content, 0, 700);
        Assert.Equal(1, scroll.Position.Y);
        TestInput.Press(button);
        Loop.Step();
        // 60 pixels are 120 units. The content is 1000 high in a view of 400, so 600 can be
        // scrolled, and the position falls from 1 to 0.8.
        TestInput.Move(TestInput.CenterOf(button) + new Vector2(0, 60));
        Loop.Step();
        Assert.False(button.IsPressed);
        Assert.Equal(1 - 120f / 600, scroll.Position.Y, 3);
        TestInput.Release();
        Loop.Step();
        Assert.Empty(clicks);

        scroll.Position = Vector2.Zero;
        Assert.Equal(600, content.Transform.AnchoredPosition.Y, 3);
    }

    [Fact]
    public void A_thrown_list_goes_on_at_the_speed_of_the_finger_and_one_let_go_at_rest_stays()
    {
        var scroll = NewList();
        var from = TestInput.CenterOf(scroll);
        // The pointer tells of many small steps in each frame.
        Drag();
        TestInput.Release();
        Loop.Step();
        Assert.InRange(scroll.Velocity.Y, 2000, 2400);

        scroll.Position = Vector2.UnitY;
        Drag();
        // The finger stays down without moving for 20 frames, so the speed of the drag has to be
        // gone before the release.
        for (var i = 0; i < 20; i++)
            Loop.Step();
        TestInput.Release();
        Loop.Step();
        Assert.Equal(Vector2.Zero, scroll.Velocity);

        void Drag()
        {
            // 40 moves of 2 pixels, with a frame after every tenth, make 20 pixels or 40 units a
            // frame. At 60 frames a second that is 2400 units a second, the upper end of the range
            // checked above.
            TestInput.Press(from);
            Loop.Step();
            for (var i = 1; i <= 40; i++)
            {
                TestInput.Move(from + new Vector2(0, i * 2));
                if (i % 10 == 0)
                    Loop.Step();
            }
        }
    }

    [Fact]
    public void The_wheel_moves_a_list_softly_and_never_beyond_its_end()
    {
        var scroll = NewList();
        var middle = TestInput.CenterOf(scroll);
        TestInput.Wheel(middle, new Vector2(0, -1));
        Loop.Step();
        // One notch is worth 120 units, but the first frame covers only a part of them.
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 10, 60);
        // The second notch comes while the first is still under way and adds to it: 2 x 120 = 240.
        TestInput.Wheel(middle, new Vector2(0, -1));
        for (var i = 0; i < 40; i++)
            Loop.Step();
        Assert.Equal(240, scroll.Content.AnchoredPosition.Y, 3);

        // 20 more notches would ask for 2400 units where 600 is the end. Each frame is checked, so
        // neither a jump beyond the end nor a step back goes unnoticed.
        TestInput.Wheel(middle, new Vector2(0, -20));
        for (var i = 0; i < 60; i++)
        {
            Loop.Step();
            Assert.InRange(scroll.Content.AnchoredPosition.Y, 240, 600.01f);
        }

        Assert.Equal(0, scroll.Position.Y, 3);
    }

    ScrollView NewList()
    {
        var view = NewBox(NewCanvas(), 0, 0, 400, 400).Object;
        var content = NewBox(view, 0, 0, 400, 1000).Object;
        // Anchors and pivot at the upper left make the content's Y the distance scrolled: 0 at the
        // top, 600 at the bottom.
        content.Transform.AnchorMin = content.Transform.AnchorMax = content.Transform.Pivot = new Vector2(0, 1);
        content.Transform.AnchoredPosition = Vector2.Zero;
        return view.Add<ScrollView>(s => (s.Content, s.Viewport) = (content.Transform, view.Transform));
    }

    static (Button Button, List<string> Clicks) NewButton(SceneObject parent, float x, float y)
    {
        var clicks = new List<string>();
        var button = NewBox(parent, x, y, 200, 100, "Button").Object.Add<Button>();
        button.Clicked += () => clicks.Add("click");
        return (button, clicks);
    }

    /// <summary>
    /// Sits on the button's own object, so a test can tell that a release arrived even where no
    /// click came of it.
    /// </summary>
    sealed class UpListener : Component, IPointerDown, IPointerUp
    {
        public int Ups { get; private set; }

        public void PointerDown(PointerEvent e)
        {
        }

        public void PointerUp(PointerEvent e) => Ups++;
    }
}
