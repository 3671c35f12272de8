/*
 * Checks how the themed controls made by Build look and behave when touched. The constructor puts
 * one canvas into the scene, the tests add their controls to it, and Run gives layout and
 * animations the time they need before anything is measured or tapped. Presses and taps go through
 * TestInput, so they reach whichever control lies at that point of the screen.
 */
using Xunit;

namespace Game.Tests.Ui;

public class ThemeTests : UiTest
{
    readonly SceneObject canvas = new("Canvas");

    public ThemeTests()
    {
        canvas.Add<Canvas>();
        Scene.Add(canvas);
    }

    [Fact]
    public void A_button_sinks_with_its_words_under_the_finger_and_springs_back()
    {
        var button = Build.Button(canvas, "Go", Tone.Gold).At(100, 100);
        // The content is measured, not the button: it is what moves, 10 units down while held and
        // back to 0 after the release.
        var words = Build.ContentOf(button).Transform;
        Run(0.1f);
        TestInput.Press(button);
        Run(0.1f);
        Assert.Equal(-10, words.AnchoredPosition.Y);
        TestInput.Release();
        Run(0.3f);
        Assert.Equal(0, words.AnchoredPosition.Y);
    }

    [Fact]
    public void A_touch_beside_the_round_drop_button_does_not_press_it()
    {
        // Fills the canvas beneath the round button, so it catches the touches that one lets
        // through.
        var below = Build.Box(canvas, Boxes.Panel()).Fill().Object.Add<Button>();
        var drop = Build.DropButton<Button>(canvas, "Drop").At(0, 0, Alignment.MiddleCenter);
        var pressed = new List<Button>();
        (below.Clicked, drop.Clicked) = (() => pressed.Add(below), () => pressed.Add(drop));
        Run(0.1f);
        // The first tap hits the middle. The second is 90 off on both axes, about 127 along the
        // diagonal, which is inside the square but outside the circle.
        TestInput.Tap(new Vector2(270, 540));
        // The corner of its rectangle, 193 units away on each side.
        TestInput.Tap(new Vector2(270 - 90, 540 - 90));
        Assert.Equal([drop, below], pressed);
    }

    [Fact]
    public void A_button_clicks_audibly_also_when_its_work_is_given_to_somebody_else()
    {
        var manager = new SceneObject("Audio").Add<GameAudioManager>();
        Scene.Add(manager.Object);
        var button = Build.Button(canvas, "Go", Tone.Gold).At(100, 100);
        // Assigning replaces the whole handler, and this one even switches the button off during
        // the click. The sound must depend on neither.
        button.Clicked = () => button.Object.IsActive = false;
        TestInput.Tap(button);
        Assert.Single(manager.Sounding);
    }

    [Fact]
    public void Words_of_a_button_get_their_look_back_when_it_can_be_pressed_again()
    {
        var button = Build.Button(canvas, "Go", Tone.Gold);
        var label = button.Object.InChildren<Label>()!;
        var before = label.Style;
        button.Interactable = false;
        Assert.NotEqual(before, label.Style);
        button.Interactable = true;
        Assert.Equal(before, label.Style);
    }

    [Fact]
    public void What_stands_on_a_button_keeps_its_own_colour()
    {
        var button = Build.Button(canvas, "Go", Tone.Gold);
        var picture = Build.Picture(Build.ContentOf(button), "gem");
        // The colour is set after the button was built. Pressing, disabling while still pressed
        // and enabling again must not write another one over it.
        picture.Color = Palette.Gold.WithAlpha(0.3f);
        Run(0.1f);
        TestInput.Press(button);
        Run(0.1f);
        button.Interactable = false;
        button.Interactable = true;
        Assert.Equal(Palette.Gold.WithAlpha(0.3f), picture.Color);
    }

    [Fact]
    public void Tabs_tell_of_taps_and_not_of_choices_from_code()
    {
        var told = new List<int>();
        var tabs = Build.Tabs(canvas, (null, "A", Tone.Green), (null, "B", Tone.Pink)).At(36, 300);
        tabs.Changed = told.Add;
        // A choice from code moves the tabs but tells nobody. Of the two taps only the first
        // changes the choice, so Changed is raised once, with 0.
        tabs.Choose(1);
        Run(0.5f);
        TestInput.Tap(tabs.All[0].Button);
        TestInput.Tap(tabs.All[0].Button);
        Assert.Equal(0, Assert.Single(told));
        Assert.Equal(0, tabs.Chosen);
    }

    [Fact]
    public void A_chip_grows_with_its_words()
    {
        var chip = Build.Chip(canvas, "clock", "5 s");
        // The width is known only after a layout, hence a run before each measurement. The height
        // stays at 68 however long the words are.
        Run(0.1f);
        var width = chip.Transform.Rect.Width;
        chip.Text.Text = "a good hour";
        Run(0.1f);
        Assert.True(chip.Transform.Rect.Width > width + 100);
        Assert.Equal(68, chip.Transform.Rect.Height);
    }
}
