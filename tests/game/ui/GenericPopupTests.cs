/*
 * Checks the life of a popup: showing, closing, being interrupted, its blurred backdrop, its
 * filling and its sounds. Most tests add a PlainPopup, start an animation without waiting, run the
 * clock part or all of the way and look at the state. PlainPopup notes its events in a list, which
 * shows the order of the steps. Some tests go through Stack or raise OpenPlain instead of calling
 * the popup directly. AssertStands defines what an open popup at rest looks like.
 */
using Xunit;

namespace Game.Tests.Ui;

public class GenericPopupTests : UiTest
{
    /// <summary>
    /// Length of the animations under test. Run(0.5f) outlasts it, while shorter runs stop on the
    /// way.
    /// </summary>
    const float Timing = 0.4f;

    [Theory]
    [InlineData(PopupKind.Page)]
    [InlineData(PopupKind.Dialog)]
    [InlineData(PopupKind.Sheet)]
    [InlineData(PopupKind.Cover)]
    [InlineData(PopupKind.Bare)]
    public void Every_kind_comes_to_rest_in_its_place_and_goes_away(PopupKind kind)
    {
        var popup = Add(PlainPopup.Build(kind));
        Assert.False(popup.Object.IsActive || popup.IsOpen);
        for (var round = 0; round < 2; round++)
        {
            // Drops what was noted earlier, so that the list below holds one round only.
            popup.Events.Clear();
            var show = popup.ShowGenericPanel(false, Timing);
            Run(0.5f);
            Assert.True(show.IsCompletedSuccessfully);
            AssertStands(popup);

            var close = popup.CloseGenericPanel(false, Timing);
            Run(0.5f);
            Assert.True(close.IsCompletedSuccessfully);
            Assert.False(popup.Object.IsActive || popup.IsOpen);
            Assert.Equal(["before open", "after open", "before close", "after close"], popup.Events);
        }
    }

    [Fact]
    public void A_slide_starts_beside_the_screen_and_its_side_can_be_changed()
    {
        var popup = Add(PlainPopup.Build(PopupKind.Page));
        _ = popup.ShowGenericPanel(false, Timing);
        // Checked before any frame has run: the panel must already stand at its starting place, or
        // it would flash at rest first. Touches are blocked from the start, but the panel takes
        // none until it has arrived.
        Assert.Equal(1080, popup.PanelCanvasGroup.Transform.AnchoredPosition.X);
        Assert.True(popup.BackgroundCanvasGroup.BlocksTouches);
        Assert.False(popup.PanelCanvasGroup.Interactable);
        Run(0.5f);

        popup.ChangeOutDirection(PopupAnimations.ComeFromLeft);
        // True closes without animation, so the panel is at the new side when the call returns.
        _ = popup.CloseGenericPanel(true, Timing);
        Assert.Equal(-1080, popup.PanelCanvasGroup.Transform.AnchoredPosition.X);

        // Made ready anew while its panel is away, it still returns to its first place.
        popup.Initialise();
        _ = popup.ShowGenericPanel(true, Timing);
        AssertStands(popup);
    }

    [Theory]
    [InlineData(PopupKind.Page)]
    [InlineData(PopupKind.Dialog)]
    [InlineData(PopupKind.Sheet)]
    [InlineData(PopupKind.Cover)]
    public void One_that_is_opened_again_while_it_closes_stays(PopupKind kind)
    {
        // Interrupts the closing at 0.05, 0.15, 0.25 and 0.35, with a new popup for each moment.
        for (var at = 0.05f; at < Timing; at += 0.1f)
        {
            var popup = Add(PlainPopup.Build(kind));
            _ = popup.ShowGenericPanel(false, Timing);
            Run(0.5f);
            var close = popup.CloseGenericPanel(false, Timing);
            Run(at);
            var alpha = popup.BackgroundCanvasGroup.Alpha;
            _ = popup.ShowGenericPanel(false, Timing);
            // Opening goes on from the present alpha; a jump to 0 or 1 would be seen as a flicker.
            Assert.Equal(alpha, popup.BackgroundCanvasGroup.Alpha);
            Run(0.1f);
            // The interrupted close must complete too, or whoever awaits it would hang.
            Assert.True(close.IsCompletedSuccessfully && popup.IsOpen);
            Run(0.5f);
            AssertStands(popup);
        }
    }

    [Fact]
    public void Whoever_waited_for_the_stopped_animation_may_open_the_popup_again()
    {
        var popup = Add(PlainPopup.Build(PopupKind.Cover));
        Reopen().Forget();
        Loop.Step(0.1f);
        // Stopping the first opening releases Reopen, which asks for a second one in the middle of
        // this close. The later request must win.
        _ = popup.CloseGenericPanel(false, Timing);
        Run(0.6f);
        AssertStands(popup);

        async Task Reopen()
        {
            await popup.ShowGenericPanel(false, Timing);
            await popup.ShowGenericPanel(false, Timing);
        }
    }

    [Fact]
    public void One_that_is_closed_before_its_backdrop_is_ready_never_appears()
    {
        var popup = Add(PlainPopup.Build(PopupKind.Sheet));
        popup.Events.Clear();
        _ = Stack.PushAsync(popup, PushMode.InFront, instant: false);
        // Closed in the same frame, while the popup still waits for its backdrop. The list must
        // hold no open events, only those of the close.
        _ = Stack.CloseAsync(popup, instant: false);
        Assert.False(popup.Object.IsActive);
        Run(0.5f);
        Assert.False(popup.Object.IsActive || popup.IsOpen);
        Assert.Equal(["before close", "after close"], popup.Events);
    }

    [Fact]
    public void The_backdrop_is_the_screen_before_the_popup_and_goes_with_it()
    {
        AddRedScreen();
        var popup = Add(PlainPopup.Build(PopupKind.Dialog));
        var blur = BlurOf(popup);
        for (var round = 0; round < 2; round++)
        {
            _ = popup.ShowGenericPanel(false, Timing);
            // The popup stays hidden until the next step, so that the picture of the screen is
            // taken without it. One pixel that is not red would betray it.
            Assert.False(popup.Object.IsActive);
            Loop.Step();
            Assert.Equal((135, 270), (blur.Texture!.Width, blur.Texture.Height));
            AssertRed(blur);
            Run(0.5f);

            _ = popup.CloseGenericPanel(true, Timing);
            Assert.False(blur.Enabled);
            // Closing lets go of the picture, and the second round must take a new one.
            Assert.Null(blur.Texture);
        }
    }

    [Fact]
    public void The_backdrop_is_without_the_popup_that_leaves_meanwhile()
    {
        AddRedScreen();
        var (leaving, next) = (Add(PlainPopup.Build(PopupKind.Dialog), "leaving"), Add(PlainPopup.Build(PopupKind.Dialog), "next"));
        _ = leaving.ShowGenericPanel(false, Timing);
        Run(0.5f);
        _ = leaving.CloseGenericPanel(false, Timing);
        _ = next.ShowGenericPanel(false, Timing);
        Run(0.1f);
        // Makes sure that the other popup is still on its way out; had it gone already, the red
        // check would prove nothing.
        Assert.True(leaving.Object.IsActive);
        AssertRed(BlurOf(next));
    }

    [Fact]
    public void What_the_filling_has_to_say_lies_above_the_popup_and_its_opening_finds_it_filled()
    {
        var (popup, dialog) = (Add(PlainPopup.Build(PopupKind.Page)), Add(InfoPanelView.Create()));
        popup.Events.Clear();
        // The second request comes while the first is still opening. It fills the popup again but
        // does not open it twice, so "before open" and "after open" appear once each.
        for (var round = 0; round < 2; round++)
            Mediator.Raise(new OpenPlain(PushMode.InFront, () => dialog.OpenAsync().Forget()));
        Run(0.5f);
        Assert.Same(dialog, Stack.Top);
        Assert.Equal(["filled", "before open", "filled", "after open"], popup.Events);
    }

    [Fact]
    public void One_whose_filling_has_failed_opens_the_next_time()
    {
        var popup = Add(PlainPopup.Build(PopupKind.Dialog));
        // The exception must not come out of Raise, and the popup must not stay on the stack, or
        // the next request would find it taken.
        Mediator.Raise(new OpenPlain(PushMode.InFront, () => throw new IOException("The disk is asleep.")));
        Run(0.5f);
        Assert.Null(Stack.Top);
        Mediator.Raise(new OpenPlain(PushMode.InFront, () => { }));
        Run(0.5f);
        AssertStands(popup);
    }

    [Fact]
    public void A_popup_sounds_once_when_it_opens_and_once_when_it_closes()
    {
        var manager = new SceneObject("Audio").Add<GameAudioManager>();
        Scene.Add(manager.Object);
        var popup = Add(PlainPopup.Build(PopupKind.Page));
        Loop.Step();
        Assert.Empty(manager.Sounding);

        _ = popup.ShowGenericPanel(false, Timing);
        Run(0.1f);
        // The sound is not there at 0.1 but has begun by 0.25, so it starts during the animation
        // and not with the call.
        Assert.Empty(manager.Sounding);
        Run(0.15f);
        Assert.Single(manager.Sounding);
        Run(3);
        // The popup is already open, so showing it again must stay silent. The long run before
        // lets the first sound end.
        _ = popup.ShowGenericPanel(false, Timing);
        Run(0.3f);
        Assert.Empty(manager.Sounding);
        _ = popup.CloseGenericPanel(true, Timing);
        Assert.Single(manager.Sounding);
    }

    void AddRedScreen()
    {
        var canvas = new SceneObject("Screen");
        canvas.Add<Canvas>();
        canvas.Add<Image>(image => image.Color = new Color(1, 0, 0));
        Scene.Add(canvas);
    }

    /// <summary>
    /// Single throws if there is no image of that name or more than one.
    /// </summary>
    static Image BlurOf(GenericPopup popup) => popup.BackgroundCanvasGroup.Object.AllInChildren<Image>().Single(image => image.Name == "Blur");

    static void AssertRed(Image blur) => Assert.All(blur.Texture!.ReadPixels(), pixel => Assert.Equal((255, 0, 0), (pixel.R, pixel.G, pixel.B)));

    /// <summary>
    /// The same for all kinds: whatever way a popup came in, it ends at place zero, full size and
    /// full alpha, and takes touches.
    /// </summary>
    static void AssertStands(GenericPopup popup)
    {
        var (panel, background) = (popup.PanelCanvasGroup, popup.BackgroundCanvasGroup);
        Assert.True(popup.IsOpen && popup.Object.IsActive);
        Assert.Equal((Vector2.Zero, Vector3.One), (panel.Transform.AnchoredPosition, panel.Transform.LocalScale));
        Assert.Equal((1, 1), (panel.Alpha, background.Alpha));
        Assert.True(panel.Interactable && background.Interactable && background.BlocksTouches);
    }
}
