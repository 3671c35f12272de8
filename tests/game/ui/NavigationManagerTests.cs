/*
 * Checks how the navigation stack orders, covers and closes its screens. Helpers build plain
 * popups and push them instantly, and the tests then compare canvas orders, open states and the
 * events list that the constructor fills from the stack's two popup events. Orders start at 50 and
 * rise by 10 for each screen. Closings that are not instant need Run before their tasks complete,
 * so what is asserted before Run is the state during the animation.
 */
using Xunit;

namespace Game.Tests.Ui;

public class NavigationManagerTests : UiTest
{
    readonly List<string> events = [];

    /// <summary>
    /// Pushing a screen writes to the list as well, so tests that look only at later events clear
    /// it after their setup.
    /// </summary>
    public NavigationManagerTests()
    {
        Stack.OnPopupShown += screen => events.Add($"{screen.Name} on top");
        Stack.OnPopupHidden += screen => events.Add($"{screen.Name} gone");
    }

    [Fact]
    public void Screens_stand_in_order_and_close_up_when_one_goes()
    {
        var (a, b, c) = (Push("a"), Push("b"), Push("c"));
        Assert.Equal([50, 60, 70], Orders(a, b, c));
        events.Clear();

        // With b gone, c moves from 70 down to 60, so no gap is left. Closing b a second time
        // completes at once and raises nothing.
        var closing = Stack.CloseAsync(b, instant: false);
        Assert.False(closing.IsCompleted);
        Run(0.5f);
        Assert.True(closing.IsCompletedSuccessfully);
        Assert.Equal([50, 60], Orders(a, c));
        Assert.Equal(["b gone", "c on top"], events);

        Assert.True(Stack.CloseAsync(b, instant: false).IsCompletedSuccessfully);
        Assert.Equal(2, events.Count);
    }

    [Fact]
    public void One_that_leaves_is_seen_under_the_one_that_takes_its_place()
    {
        var (below, leaving) = (Push("below"), Push("leaving"));
        // No time runs between the closing and the push, so the leaving screen is still active and
        // must lie between the other two.
        _ = Stack.CloseAsync(leaving, instant: false);
        var next = Push("next");
        Assert.True(leaving.Object.IsActive);
        Assert.True(below.Canvas.Order < leaving.Canvas.Order && leaving.Canvas.Order < next.Canvas.Order);
    }

    [Fact]
    public void Behind_puts_a_screen_under_the_top_one_and_shows_it_at_once()
    {
        var top = Push("top");
        var behind = Screen("behind");
        Assert.True(Stack.PushAsync(behind, PushMode.Behind, instant: false).IsCompletedSuccessfully);
        Assert.True(behind.Object.IsActive);
        Assert.Equal([50, 60], Orders(behind, top));
        // The second entry comes from the push behind: the screen on top is announced again
        // although it did not change.
        Assert.Equal(["top on top", "top on top"], events);
    }

    [Fact]
    public void Pushing_an_open_screen_closes_those_above_it_together()
    {
        var screens = new[] { "a", "b", "c", "d" }.Select(Push).ToArray();
        events.Clear();
        screens[1].Events.Clear();
        // Another object of the same name counts as the open one.
        var push = Stack.PushAsync(Screen("b"), PushMode.Behind, instant: false);
        // Nothing is reported until the closing has run. Then the upper screens go from the top
        // down, and b is uncovered without any opening or closing events of its own, even though
        // the push asked for Behind.
        Assert.Empty(events);
        Run(0.5f);
        Assert.True(push.IsCompletedSuccessfully);
        Assert.Equal(["d gone", "c gone", "b on top"], events);
        Assert.Empty(screens[1].Events);
        Assert.Equal([true, true, false, false], screens.Select(s => s.IsOpen));
    }

    [Fact]
    public void Going_back_twice_closes_two_screens_and_the_last_one_too()
    {
        var screens = new[] { "a", "b" }.Select(Push).ToArray();
        events.Clear();
        // The second press comes while b is still closing and must pick a. The third finds nothing
        // left to close and completes immediately.
        _ = Stack.OnBackPressed();
        _ = Stack.OnBackPressed();
        Assert.True(Stack.OnBackPressed().IsCompletedSuccessfully);
        Run(0.5f);
        Assert.All(screens, screen => Assert.False(screen.IsOpen));
        Assert.Equal(["b gone", "a gone"], events);
    }

    [Fact]
    public void Closing_all_but_the_first_keeps_the_top_screen()
    {
        // An empty stack is accepted too. With three screens the "first" is the top one, c, which
        // keeps its order of 70 while those below go from the bottom up.
        Assert.True(Stack.CloseAllButFirst().IsCompletedSuccessfully);
        var screens = new[] { "a", "b", "c" }.Select(Push).ToArray();
        events.Clear();
        Assert.True(Stack.CloseAllButFirst().IsCompletedSuccessfully);
        Assert.Equal(["a gone", "b gone"], events);
        Assert.Equal([false, false, true], screens.Select(s => s.Object.IsActive));
        Assert.Equal(70, screens[2].Canvas.Order);
    }

    [Fact]
    public void A_higher_floor_covers_whatever_opens_or_comes_back_on_a_lower_one()
    {
        var (home, lobby, dialog) = (Push("home"), Push("lobby", Floor.Match), Push("dialog", Floor.Dialogs));
        var page = Screen("page");
        // Nobody sees it slide in.
        Assert.True(Stack.PushAsync(page, PushMode.InFront, instant: false).IsCompletedSuccessfully);
        var machine = Screen("machine", Floor.Match);
        _ = Stack.PushAsync(machine, PushMode.Behind, instant: false);
        // Floors outrank the push mode: page is pushed in front but lands under lobby, and machine
        // goes behind lobby, the top screen of its own floor.
        Assert.Equal([50, 60, 70, 80, 90], Orders(home, page, machine, lobby, dialog));

        // Home is already open, so pushing it closes page, the only screen above it on its floor.
        // Those on higher floors stay.
        Assert.True(Stack.PushAsync(home, PushMode.InFront, instant: true).IsCompletedSuccessfully);
        Assert.Equal([true, false, true, true, true], new[] { home, page, machine, lobby, dialog }.Select(screen => screen.IsOpen));
        // Without anything on its floor there is nothing to be behind.
        _ = Stack.PushAsync(Screen("splash", Floor.SignIn), PushMode.Behind, instant: false);
        // The gap at 80 is where splash went, above the Match floor and below the dialog.
        Assert.Equal([50, 60, 70, 90], Orders(home, machine, lobby, dialog));
    }

    PlainPopup Screen(string name, Floor floor = Floor.Home) => Add(PlainPopup.Build(PopupKind.Page, floor), name);

    /// <summary>
    /// Select(Push) needs this overload, because a method group cannot leave out an optional
    /// argument.
    /// </summary>
    PlainPopup Push(string name) => Push(name, Floor.Home);

    PlainPopup Push(string name, Floor floor)
    {
        var screen = Screen(name, floor);
        _ = Stack.PushAsync(screen, PushMode.InFront, instant: true);
        return screen;
    }

    static int[] Orders(params PlainPopup[] screens) => [.. screens.Select(screen => screen.Canvas.Order)];
}
