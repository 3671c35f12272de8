/*
 * Checks single widgets in small scenes built by hand: buttons that swap pictures, a button that
 * scrolls to a section, a width with a limit, and the names of languages. The sizes are round
 * numbers, so the expected positions can be worked out by hand. Loop steps come between a change
 * and its check where the widget needs them to catch up.
 */
using Xunit;

namespace Game.Tests.Ui;

public class WidgetTests : UiTest
{
    [Theory]
    [InlineData(typeof(MultiTargetButton), true)]
    [InlineData(typeof(MultiTargetButtonDisableResetsState), false)]
    public void A_button_that_its_press_disables_keeps_the_pressed_picture_unless_told_otherwise(Type kind, bool keeps)
    {
        var (normal, pressed) = (Build.Art("claw")!, Build.Art("claw-open")!);
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var image = screen.Add<Image>(target => target.Sprite = normal);
        // The type is known only at run time, so Add is made generic by reflection, and its
        // optional argument has to be given as null. GetMethod finds it by name alone and would
        // throw if SceneObject had a second public Add.
        var button = (MultiTargetButton)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(kind).Invoke(screen, [null])!;
        (button.Target, button.PressedSprite) = (image, pressed);
        Scene.Add(screen);

        TestInput.Press(button);
        Loop.Step();
        Assert.Same(pressed, image.Sprite);
        // Disabled while the finger is still down, so the release reaches a button that can no
        // longer be pressed. Enabling it brings the normal picture back for both kinds.
        button.Interactable = false;
        TestInput.Release();
        Loop.Step();
        Assert.Same(keeps ? pressed : normal, image.Sprite);
        button.Interactable = true;
        Assert.Same(normal, image.Sprite);
    }

    /// <summary>
    /// Content of 2000 in a view of 1000 leaves 1000 to scroll. A section 500 down gives 1 - 500 /
    /// 1000 = 0.5, and one at 1900 would give -0.9 and stops at 0, the bottom.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(500, 0.5f)]
    [InlineData(1900, 0)]
    public void A_section_button_brings_its_section_to_the_top(float sectionFromTop, float position)
    {
        var list = new SceneObject("List");
        list.Transform.SizeDelta = new(100, 1000);
        var view = list.Add<ScrollView>();
        view.Viewport = list.Transform;
        view.Content = Build.Group(list, "Content");
        view.Content.SizeDelta = new(100, 2000);
        var section = Build.Group(view.Content.Object, "Section").Object.Add<Image>().At(0, sectionFromTop, 100, 100);
        list.Add<Button>();
        var jump = list.Add<ScrollToButton>(button => (button.ScrollRect, button.Target) = (view, section.Transform));
        Scene.Add(list);
        // None of the rows expects 0.3, so a button that does nothing cannot pass.
        view.Position = new(0, 0.3f);

        Assert.NotNull(jump.ScrollTo());
        Run(0.6f);
        Assert.Equal(position, view.Position.Y, 0.001f);
        // Content of 900 fits into the view. There is nothing to scroll, and ScrollTo answers with
        // null.
        view.Content.SizeDelta = new(100, 900);
        Assert.Null(jump.ScrollTo());
    }

    [Fact]
    public void A_fitted_width_stops_at_its_limit()
    {
        var root = new SceneObject("Root");
        var fitted = Build.Group(root, "Fitted").Object;
        var wish = fitted.Add<LayoutElement>();
        fitted.Add<LimitedContentSizeFitter>(limit => (limit.Fits, limit.MaxWidth) = (Axes.Horizontal, 300));
        Scene.Add(root);
        // 250 is under the limit and is granted, 420 is cut to 300. Both use the same object, so
        // the width must also follow a changed wish.
        foreach (var (wanted, given) in new[] { (250f, 250f), (420, 300) })
        {
            wish.PreferredSize = new(wanted, -1);
            Loop.Step();
            Assert.Equal(given, fitted.Transform.Rect.Width);
        }
    }

    [Theory]
    [InlineData("en", "English")]
    [InlineData("de", "Deutsch")]
    [InlineData("es", "Español")]
    [InlineData("fr", "Français")]
    public void Languages_are_called_as_their_speakers_do(string code, string name) => Assert.Equal(name, new Locale(code).GetDisplayName());
}
