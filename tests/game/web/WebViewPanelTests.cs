/*
 * Drives the web panel through the Mediator, by raising OpenWebViewPanel and CloseWebViewPanel,
 * while the test browser in App.Browser decides when pages open, crash, ask or move. Opening and
 * closing take time, so the tests call Run before they look at what needs it. The constructor
 * listens for WebViewPanelClosed and ShowInfoExternal, and the tests compare what it has gathered
 * in closed, hasFailed and told.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Web;

public sealed class WebViewPanelTests : AppTest
{
    static readonly Guid First = Guid.NewGuid(), Second = Guid.NewGuid();

    readonly List<Guid> closed = [];
    readonly List<string> told = [];
    bool hasFailed;

    public WebViewPanelTests()
    {
        Mediator.Subscribe<WebViewPanelClosed>(message =>
        {
            closed.Add(message.SessionId);
            hasFailed = message.HasFailed;
        });
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
    }

    public override void Dispose()
    {
        // PhoneDialog is reached statically, so a question left open by one test could otherwise
        // still be open in the next.
        PhoneDialog.Reset();
        base.Dispose();
    }

    static WebViewPanel Panel => Scene.FindFirst<WebViewPanel>()!;

    static WebSurface Surface => Scene.FindFirst<WebSurface>()!;

    static bool IsWaiting => Scene.FindFirst<LoadingSpinner>() is { IsOpen: true };

    [Fact]
    public void A_second_page_ends_the_first_and_neither_comes_back_from_its_wait()
    {
        // Both pages wait on this one task, so the first is already replaced when its opening is
        // allowed to finish.
        var starting = new TaskCompletionSource();
        App.Browser.Opening = () => starting.Task;
        Show(First);
        Show(Second);
        Assert.Equal([First], closed);
        App.Browser.Opening = null;
        starting.SetResult();
        Run(1);
        Assert.Equal([true, false], App.Browser.Pages.Select(page => page.IsClosed));
        Assert.Equal((true, true, false), (Panel.IsOpen, Surface.IsVisible, IsWaiting));

        // Each opening now gets a source of its own, and starting names the newest. SetResult
        // throws on a finished source, so the page has to have begun opening before Show returns.
        App.Browser.Opening = () => (starting = new()).Task;
        Show(First);
        Mediator.Raise(new CloseWebViewPanel());
        starting.SetResult();
        Run(1);
        // Showing First again ended Second, and the close message then ended First before its
        // browser had started.
        Assert.Equal([First, Second, First], closed);
        Assert.Equal((false, false, 0), (Panel.IsOpen, IsWaiting, App.Browser.Users));
        Assert.All(App.Browser.Pages, page => Assert.True(page.IsClosed));
        Assert.Empty(told);
    }

    [Fact]
    public void Who_wants_to_close_is_asked_once_and_may_stay()
    {
        // Holds the questions not yet answered. If the second tap asked again, one would be left
        // over for Assert.Empty at the end.
        var answers = new Queue<TaskCompletionSource<bool>>();
        Mediator.Raise(new OpenWebViewPanel("https://jentri.example/", PushMode.InFront, First, _ =>
        {
            answers.Enqueue(new());
            return answers.Last().Task;
        }));
        Run(1);
        PressClose();
        PressClose();
        answers.Dequeue().SetResult(false);
        PressClose();
        // Failing to ask counts as a no: the page stays and can still be closed later.
        answers.Dequeue().SetException(new InvalidOperationException("Nobody could be asked."));
        Assert.Equal((true, 0), (Surface.IsVisible, closed.Count));

        PressClose();
        answers.Dequeue().SetResult(true);
        Run(1);
        Assert.Equal([First], closed);
        Assert.Empty(answers);
    }

    [Fact]
    public void A_page_ends_with_its_screen_whoever_closes_that()
    {
        Show(First);
        Run(1);
        Services.Resolve<INavigationManager>().OnBackPressed().Forget();
        Run(1);
        Assert.Equal((First, true), (Assert.Single(closed), App.Browser.Pages[0].IsClosed));
    }

    [Theory]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("https://jentri.example/", true)]
    public void A_page_that_cannot_be_shown_is_told_and_ended(string url, bool hasNoBrowser)
    {
        // The file address is refused although there is a browser; the web address fails because
        // there is none, here or elsewhere.
        if (hasNoBrowser)
            App.Browser.IsThere = App.Browser.IsThereElsewhere = false;
        Mediator.Raise(new OpenWebViewPanel(url, PushMode.InFront, First));
        Run(1);
        Assert.Equal((First, true, 1, false, false), (Assert.Single(closed), hasFailed, told.Count, Panel.IsOpen, IsWaiting));
        Assert.Empty(App.Browser.Pages);
    }

    [Fact]
    public void A_page_that_dies_comes_back_where_it_was_but_not_for_ever()
    {
        Show(First);
        Run(11);
        App.Browser.Pages[0].Go("https://jentri.example/second");
        // Pages of a real browser hide each other.
        var wasAlone = false;
        App.Browser.Opening = () =>
        {
            wasAlone = App.Browser.Pages[0].IsClosed;
            return Task.CompletedTask;
        };
        App.Browser.Pages[0].Crash();
        Run(1);
        Assert.Equal((2, true), (App.Browser.Pages.Count, wasAlone));
        Assert.Equal("load https://jentri.example/second", App.Browser.Pages[1].Heard[0]);
        Assert.Empty(closed);

        // The first crash came after Run(11), this one after Run(1): a page that dies again so
        // soon is given up, with one message.
        App.Browser.Pages[1].Crash();
        Run(1);
        Assert.Equal((First, 1), (Assert.Single(closed), told.Count));
    }

    [Fact]
    public void A_page_that_asks_again_and_again_can_be_left()
    {
        Show(First);
        Run(1);
        Answer("OK");
        Answer("OK");
        // Whoever leaves time to do something else may ask on.
        Run(3);
        // The pause has to start the count anew. Without it this would be the third question in a
        // row, and by the third one below the offer to close must be there.
        Answer("OK");
        Assert.Null(Scene.FindObject("Close this page"));
        Answer("OK");
        Answer("Close this page");
        Run(1);
        Assert.Equal((First, false), (Assert.Single(closed), Panel.IsOpen));

        void Answer(string choice)
        {
            // Makes 6,999 characters, so the text has to scroll and the buttons must still be
            // within reach of a tap.
            App.Browser.Pages[0].Asks!(string.Join(' ', Enumerable.Repeat("Again?", 1000)), false);
            Run(0.6f);
            var text = Scene.FindObject("PhoneDialog")!.InChildren<ScrollView>()!;
            TestInput.Wheel(TestInput.CenterOf(text), new(0, -5));
            Run(0.1f);
            Assert.InRange(text.Position.Y, 0, 0.99f);
            TestInput.Tap(Scene.FindObject(choice)!.Get<Button>()!);
            Run(0.1f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_question_goes_with_its_page(bool hasCrashed)
    {
        Show(First);
        Run(11);
        // The page waits on this task, which has to be cancelled, not answered, when the page
        // goes.
        var answer = App.Browser.Pages[0].Asks!("Really?", true);
        Run(0.1f);
        Assert.True(PhoneDialog.IsOpen);
        if (hasCrashed)
            App.Browser.Pages[0].Crash();
        else
            Mediator.Raise(new CloseWebViewPanel());
        Run(0.1f);
        Assert.Equal((true, false), (answer.IsCanceled, PhoneDialog.IsOpen));
    }

    [Fact]
    public void Without_a_browser_to_draw_the_page_opens_elsewhere_and_close_leads_back()
    {
        // IsThereElsewhere is left alone, so the address opens outside the game and the panel
        // remains to offer the way back.
        App.Browser.IsThere = false;
        Show(First);
        Run(1);
        Assert.Equal(("https://jentri.example/", true), (Assert.Single(App.Browser.OpenedElsewhere), Panel.IsOpen));
        PressClose();
        Run(1);
        Assert.Equal((First, false), (Assert.Single(closed), Panel.IsOpen));
    }

    /// <summary>
    /// Without the colour tags the first address has 25 characters and is shown whole; the second
    /// has 26, so it is cut to 25 and gets three dots.
    /// </summary>
    [Theory]
    [InlineData("https://jentri.example/ab", "https://<color=white>jentri.example</color>/ab")]
    [InlineData("https://jentri.example/abc", "https://<color=white>jentri.example</color>/ab...")]
    public void The_address_is_short_and_names_the_host(string url, string shown)
    {
        Show(First);
        Run(1);
        App.Browser.Pages[0].Go(url);
        Assert.Equal(shown, Scene.FindObject("Address")!.InChildren<Label>()!.Text);
    }

    static void Show(Guid session) => Mediator.Raise(new OpenWebViewPanel("https://jentri.example/", PushMode.InFront, session));

    static void PressClose() => TestInput.Tap(Panel.Object.AllInChildren<Button>().Single(button => button.Name == "i-close"));
}
