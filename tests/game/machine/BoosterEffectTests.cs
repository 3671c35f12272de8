/*
 * Plays a match in which an opponent's boosters cover the machine controls with ice or ink, and
 * clears them as a finger would. The constructor starts the match and then empties App.Sent, so
 * whatever is found there later was sent during the test. Use announces a booster, Tap and Rub
 * work on the window, and Run lets time pass between them.
 */
using Xunit;
using static SampleApp;

namespace Game.Tests.Machine;

public class BoosterEffectTests : AppTest
{
    const string Freeze = "FREEZE", InkSplash = "INK_SPLASH";

    public BoosterEffectTests()
    {
        App.Play(30, Participant(Own, 0, 5), Participant(Cat, 0, 5), Participant(Robot, 0, 5));
        Run(0.5f);
        App.Sent.Clear();
    }

    static EffectFreezePanel Ice => Engine.Scene.FindFirst<EffectFreezePanel>()!;

    static EffectInkSplashPanel Ink => Engine.Scene.FindFirst<EffectInkSplashPanel>()!;

    MachineControlsView Controls => App.Screen.Controls;

    /// <summary>
    /// Closed panels alone do not prove it: a touch must also get through to the catch button.
    /// </summary>
    bool IsFree => !Ice.IsOpen && !Ink.IsOpen && TestInput.Reaches(Controls.CatchButton);

    [Fact]
    public void Ice_breaks_under_the_opponents_taps_and_the_drop_button_beneath_hears_none()
    {
        // The player's own freeze leaves his own controls free.
        Use(Freeze, by: Own);
        Assert.True(IsFree);

        Use(Freeze, by: Cat);
        Tap(1);
        Run(0.3f);
        Tap(4);
        Run(0.3f);
        Assert.True(Ice.IsOpen);
        // Whoever taps fast taps once too often.
        Tap(1);
        Run(0.3f);
        // Taps on ice that is about to go must not fall through. All seven land where the catch
        // button is, and App.Sent must stay empty.
        Tap(1);
        Run(0.3f);
        Assert.True(IsFree);
        Assert.Empty(App.Sent);
    }

    [Fact]
    public void One_that_comes_while_the_last_one_goes_is_whole_and_lasts_its_time()
    {
        Use(Freeze);
        Run(0.3f);
        Tap(5);
        Run(0.1f);
        // Comes 0.1 seconds after the fifth tap, while the first ice is still leaving.
        Use(Freeze);
        Run(4.5f);
        // Four taps do not break the new ice, so the five on the old one have not been carried
        // over. It is still there after 4.5 seconds and gone by 5.5 without another tap.
        Tap(4);
        Assert.True(Ice.IsOpen);
        Run(1);
        Assert.True(IsFree);
    }

    [Fact]
    public void Ink_goes_when_enough_of_it_is_rubbed_away()
    {
        Use(InkSplash);
        Run(0.4f);
        Rub(0.35f, 0.5f);
        Run(0.4f);
        Assert.True(Ink.IsOpen);
        // The first stretch was too little. What is rubbed away adds up, so this second one is
        // enough.
        Rub(0.6f, 0.75f);
        Run(0.4f);
        Assert.True(IsFree);
        Assert.Empty(App.Sent);
    }

    [Fact]
    public void A_finger_that_steers_does_not_rub_and_the_claw_stops_when_it_lifts()
    {
        // The finger goes down before the ink comes and so belongs to the button. Its sweeps cover
        // more of the window than the rubbing that clears the ink in the test above, yet the ink
        // stays.
        TestInput.Press(Controls.LeftButton);
        Loop.Step();
        Use(InkSplash);
        Run(0.4f);
        for (var height = 0.2f; height < 0.9f; height += 0.05f)
            Sweep(height);
        TestInput.Release();
        Run(0.4f);
        Assert.Equal(["left", "stop"], App.Sent);
        Assert.True(Ink.IsOpen);
    }

    [Fact]
    public void A_second_ice_leaves_the_ink_above_it_alone()
    {
        Use(Freeze);
        Use(InkSplash);
        Use(Freeze);
        Run(0.5f);
        Assert.True(Ice.IsOpen && Ink.IsOpen);
        // Nobody taps or rubs here: both effects must end by themselves within 6.5 seconds.
        Run(6);
        Assert.True(IsFree);
    }

    [Theory]
    [InlineData(Freeze)]
    [InlineData(InkSplash)]
    public void Nothing_is_left_over_what_follows_a_lost_machine(string booster)
    {
        Use(booster);
        Run(0.3f);
        App.Say("match:machine:unavailable", null);
        Run(0.5f);
        Assert.False(Ice.IsOpen || Ink.IsOpen);
        // Being closed is not enough; the objects must be inactive too, so that nothing stays over
        // the next screen.
        Assert.False(Ice.Object.IsActiveInScene || Ink.Object.IsActiveInScene);
    }

    void Use(string booster, string by = Cat) => App.Say("booster:applied", new { matchId = MatchId, playerId = by, code = booster });

    void Tap(int times)
    {
        for (var i = 0; i < times; i++)
            TestInput.Tap(Controls.CatchButton);
    }

    /// <summary>Between two heights of the window, 0 to 1.</summary>
    static void Rub(float from, float to)
    {
        TestInput.Press(At(0, from));
        Loop.Step();
        for (var height = from; height <= to; height += 0.05f)
            Sweep(height);
        TestInput.Release();
        Loop.Step();
    }

    static void Sweep(float height)
    {
        // Goes from the left edge to the right, with a frame after each move so that the panel
        // sees it. The next height starts at the left again, which adds a slanting stroke back.
        foreach (var x in new[] { 0, 1f })
        {
            TestInput.Move(At(x, height));
            Loop.Step();
        }
    }

    static Vector2 At(float x, float height) => Application.ScreenSize * new Vector2(x, height);
}
