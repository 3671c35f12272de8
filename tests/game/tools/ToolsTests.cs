/*
 * Tests the developer tools inside the running app: the debug menu, the console, the test wheel,
 * machine streams and the scripted identity check. Most tests open a tool with a message, press
 * its buttons by name and let time pass before they look at the scene or at what the back end was
 * sent. Menu, Texts and Tap work on the debug page, so ShowDebugPage has to be raised before Tap
 * is used.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Tools;

public sealed class ToolsTests : AppTest
{
    protected override bool HasTools => true;

    static DebugPageView Menu => Scene.FindFirst<DebugPageView>()!;

    [Fact]
    public void APageFillsTheMenuAndTheStartPageComesBack()
    {
        Mediator.Raise(new ShowDebugPage());
        Run(1);
        Tap("Wallet and items");
        Assert.Contains(Texts, text => text.Contains("PixelFox"));
        Tap("i-back");
        Assert.Contains("Show Floating Console", Texts);
        Assert.DoesNotContain(Texts, text => text.Contains("PixelFox"));
    }

    [Fact]
    public void MoneyGoesToTheSignedInPlayerWithHisTokenAndIsSeenAtOnce()
    {
        App.BackEnd.Answers("POST /api/test/add-funds", new { ledgerEntryId = "1", amount = "100000" });
        // The new balance is what the back end reports, not a sum made in the app: 110050 can
        // reach the player only if he is loaded again after the gift.
        App.BackEnd.Balance(cash: 110050, bonusCash: 0, gems: 0);
        Mediator.Raise(new ShowDebugPage());
        Run(1);
        Tap("Wallet and items");
        Tap("Give $1000");
        Run(0.5f);
        // Exactly one call may go out. The $1000 of the button travel as 100000, in hundredths.
        var (_, body) = Assert.Single(App.BackEnd.Sent, sent => sent.Call == "POST /api/test/add-funds");
        Assert.Equal($$"""{"playerId":"{{App.Player.PlayerId}}","amount":100000,"code":"{{ItemCodes.Cash}}"}""", body);
        Assert.Equal(110050, App.Player.Balance!.Cash);
    }

    /// <summary>
    /// The area is centred on zero and the button is 120 wide, so its centre may go to 540 - 60 =
    /// 480 sideways and 1080 - 60 = 1020 up or down. From (400, -990) the bottom is 30 away and the
    /// right side 80, so only y moves. The middle is equally far from left and right and goes
    /// right; a point beyond both limits ends in the corner.
    /// </summary>
    [Theory]
    [InlineData(-400, 100, -480, 100)]
    [InlineData(400, -990, 400, -1020)]
    [InlineData(0, 0, 480, 0)]
    [InlineData(520, 1075, 480, 1020)]
    public void AFloatingButtonRestsAtTheNearestEdge(float x, float y, float restX, float restY) =>
        Assert.Equal(new Vector2(restX, restY), DebugMover.NearestEdge(new(x, y), new(1080, 2160), new(120)));

    [Fact]
    public void AnErrorBringsTheConsoleUpUnlessItWasSuppressed()
    {
        var console = Scene.FindFirst<DebugConsole>()!;
        var counters = console.Object.InChildren<DebugMover>()!.Object;
        Log("broken");
        Assert.True(counters.IsActive);

        var line = console.Object.InChildren<DebugConsoleItem>()!.Line;
        Assert.Equal("broken", line.Message);
        console.Suppress(line, true);
        // Hidden by hand, so that the next checks tell whether a new error has brought the
        // counters up again.
        counters.IsActive = false;
        Log("broken");
        Assert.False(counters.IsActive);
        // Suppression holds for the one message; another error still shows.
        Log("something else");
        Assert.True(counters.IsActive);

        // Waits until the line is written, then steps the app so that the console can take it up
        // on the game's own thread.
        static void Log(string message)
        {
            // As from another thread, where the game's objects may not be touched.
            Task.Run(() => EngineLog.Write(LogType.Error, message)).Wait();
            Run(0.1f);
        }
    }

    [Fact]
    public void TheHalfWheelStopsOnTheChosenSliceAndCanBeSpunAgain()
    {
        Mediator.Raise(new OpenHalfWheel(PushMode.InFront, new() { SpinDuration = 1 }, 5));
        Run(1);
        var panel = Scene.FindFirst<HalfWheelPanel>()!.Object;
        var spin = panel.AllInChildren<Button>().Single(button => button.Name == "SPIN");
        // The second round starts from where the first one stopped, so a target reckoned only from
        // the wheel's starting position would miss.
        foreach (var target in new[] { 3, 0 })
        {
            panel.InChildren<DebugDropdown>()!.CurrentIndex = target;
            TestInput.Tap(spin);
            Assert.False(spin.Interactable);
            // Longer than the spin of 1 second, so the button has to be free again.
            Run(1.5f);
            Assert.True(spin.Interactable);

            // Slices begin where they are turned to; the pointer stands at the top.
            var slices = panel.AllInChildren<WheelSlice>();
            Assert.Equal(15, slices.Count);
            // Wheel and slice angles add up to where a slice begins. Both limits are excluded, so
            // a wheel that stops exactly on a border fails the test as well.
            var wheel = panel.InChildren<WheelView>()!.CurrentZ;
            var shown = slices.Single(slice => wheel + slice.Transform.LocalAngles.Z is > 0 and < 15);
            Assert.StartsWith($"{target}:", shown.Object.InChildren<Label>()!.Text);
        }

        // Another wheel does not wait for the end of this one's spin.
        TestInput.Tap(spin);
        // Less than a third of the spin has passed, so the button is still locked when the next
        // wheel opens.
        Run(0.3f);
        Mediator.Raise(new OpenHalfWheel(PushMode.InFront, new(), 3));
        Assert.True(spin.Interactable);
    }

    [Fact]
    public void AnotherMachineClosesTheStreamOfTheOneBefore()
    {
        Mediator.Raise(new OpenMachineDebugStream("m1"));
        Mediator.Raise(new OpenMachineDebugStream("m2"));
        Assert.Equal(1, App.OpenStreams);
        // A lost picture has to close the remaining stream and also tell the user.
        App.LosePicture();
        Run(1);
        Assert.Equal(0, App.OpenStreams);
        Assert.True(Scene.FindFirst<InfoPanelView>()!.IsOpen);
    }

    [Fact]
    public void AScriptRefusesTheIdentityCheckFirstAndAgreesLater()
    {
        Mediator.Raise(new ShowDebugPage());
        Run(1);
        Tap("Identity");
        Tap("Let a script answer the check until the game ends");

        // The script was switched on by the tap above; the calls below are answered by it and
        // count up from the first one.
        var check = Services.Resolve<IKycResource>();
        var data = new PersonalData("A", "B", "1234", "C", "D", "NY", "10005");
        Assert.Equal(["1812", "1803 1804 1805", ""], Three(() => check.PostPersonalData(data, default, default)));
        Assert.Equal(["1811", "", ""], Three(() => check.PostOtpCode("", "", default)));
        Assert.Equal(["400", "", ""], Three(() => check.EnrichIdentityData("", default)));
        KycFlowState[] expected =
            [KycFlowState.PhotoVerificatrion, KycFlowState.PhotoVerificatrion, KycFlowState.DocumentSubmitted, KycFlowState.DocumentSubmitted, KycFlowState.DocumentVerificationCompleted];
        // Asks once per expected state, five times in all. The state moves on with the number of
        // questions, so one more question before this line would shift the sequence.
        Assert.Equal(expected, expected.Select(_ => check.GetKycState(default).Result.Data!.NextStep));

        // Makes the same call three times and joins the error codes of each answer; an empty
        // string is a call without errors. No frame runs while Result waits, so the answers must
        // not need one.
        static IEnumerable<string> Three<T>(Func<Task<Response<T>>> call) => Enumerable.Range(0, 3).Select(_ => string.Join(' ', call().Result.ErrorCodes));
    }

    static IEnumerable<string> Texts => Menu.Object.AllInChildren<Label>().Select(label => label.Text);

    static void Tap(string button)
    {
        // Takes the first button of that name and throws if the page has none.
        TestInput.Tap(Menu.Object.AllInChildren<Button>().First(one => one.Name == button));
        Run(0.1f);
    }
}
