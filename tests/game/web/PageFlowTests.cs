using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Web;

/// <summary>Pages whose outcome the back end knows, inside the game and beside it.</summary>
public sealed class PageFlowTests : UiTest, IWebViewPollSource<PageFlowTests.Outcome>, IWebViewPollResolver<PageFlowTests.Outcome, string>, IWebViewForceCloseHandler<string>, IExternalBrowserSession
{
    static readonly WebViewPollingOptions Options = new("[Test]", "t1");

    readonly List<double> polls = [];
    readonly Queue<Func<PollSnapshot<Outcome>>> answers = [];
    UnsettledStatusKind status = UnsettledStatusKind.Cancellable;
    int questions;

    public enum Outcome
    {
        Unknown = 0,
        Done = 1,
    }

    public event Action? AppResumed;

    public event Action<string>? OpenFailed;

    [Fact]
    public void Inside_a_final_answer_closes_the_page_and_a_poll_that_fails_costs_only_itself()
    {
        Mediator.Subscribe<OpenWebViewPanel>(opened => Mediator.Subscribe<CloseWebViewPanel>(_ => Mediator.Raise(new WebViewPanelClosed(opened.SessionId))));
        answers.Enqueue(() => throw new HttpRequestException("no line"));
        answers.Enqueue(() => PollSnapshot<Outcome>.Reached(Outcome.Done, "well"));
        var result = ShowInside();
        Run(3);
        Assert.Equal(("Done well", 2), (result.Result, polls.Count));
        Assert.Equal([0.5, 2], polls, (a, b) => Math.Abs(a - b) < 0.2);
    }

    [Theory]
    [InlineData(UnsettledStatusKind.Cancellable, "cancelled", 0)]
    [InlineData(UnsettledStatusKind.Unknown, "cancelled", 0)]
    [InlineData(UnsettledStatusKind.NotCancellable, "too late", 4)]
    public void Inside_a_player_who_leaves_ends_what_can_still_be_ended(UnsettledStatusKind status, string expected, int morePolls)
    {
        this.status = status;
        var session = Guid.Empty;
        Mediator.Subscribe<OpenWebViewPanel>(opened => session = opened.SessionId);
        var result = ShowInside();
        Run(1);
        Mediator.Raise(new WebViewPanelClosed(Guid.NewGuid()));
        Assert.False(result.IsCompleted);
        Mediator.Raise(new WebViewPanelClosed(session));
        Run(11);
        Assert.Equal((expected, 1 + morePolls), (result.Result, polls.Count));
    }

    [Theory]
    [InlineData(UnsettledStatusKind.Cancellable, true, "cancelled", 2)]
    [InlineData(UnsettledStatusKind.Cancellable, false, "left pending", 2)]
    [InlineData(UnsettledStatusKind.Unknown, true, "cancelled", 4)]
    [InlineData(UnsettledStatusKind.NotCancellable, true, "too late", 5)]
    public void Beside_a_player_who_comes_back_early_is_asked_unless_it_is_too_late(UnsettledStatusKind status, bool wantsCancel, string expected, int allPolls)
    {
        this.status = status;
        var result = ShowBeside(wantsCancel);
        Run(1.2f);
        AppResumed!();
        Run(0.1f);
        // He is not kept waiting for the next poll.
        Assert.Equal(2, polls.Count);
        Run(15);
        Assert.Equal((expected, allPolls, status == UnsettledStatusKind.NotCancellable ? 0 : 1), (result.Result, polls.Count, questions));
        Assert.Null(AppResumed);
    }

    [Fact]
    public void Beside_a_page_that_does_not_open_ends_the_flow_and_a_poll_that_fails_does_not()
    {
        answers.Enqueue(() => throw new HttpRequestException("no line"));
        answers.Enqueue(() => PollSnapshot<Outcome>.Reached(Outcome.Done, null));
        var paid = ShowBeside(true);
        Run(3);
        Assert.Equal("Done ", paid.Result);

        var unseen = ShowBeside(true);
        OpenFailed!("no browser");
        Run(0.1f);
        Assert.Equal(("not shown: no browser", 2), (unseen.Result, polls.Count));
    }

    public Task<PollSnapshot<Outcome>> PollAsync(int attempt, CancellationToken ct)
    {
        polls.Add(Clock.Now);
        return Task.FromResult(answers.TryDequeue(out var answer) ? answer() : PollSnapshot<Outcome>.Continue());
    }

    public string ResolveFromPoll(Outcome terminal, string? message) => $"{terminal} {message}";

    public Task<string> HandleForceCloseAsync(CancellationToken ct) => Task.FromResult("cancelled");

    void IExternalBrowserSession.OpenUrl(string url)
    {
    }

    void IExternalBrowserSession.Close()
    {
    }

    Task<string> ShowInside() => new WebViewPollingOrchestrator<Outcome, string>()
        .ExecuteAsync("https://jentri.example/", Guid.NewGuid(), null, this, this, this, Options, () => status, () => "too late");

    Task<string> ShowBeside(bool wantsCancel) => new ExternalBrowserPollingOrchestrator<Outcome, string>().ExecuteAsync(
        "https://jentri.example/",
        _ =>
        {
            questions++;
            return Task.FromResult(wantsCancel);
        },
        this, this, this, () => "left pending", () => status, () => "too late", reason => Task.FromResult($"not shown: {reason}"), this, Options);
}
