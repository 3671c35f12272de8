/*
 * Checks PlayerCall and ShortWait, which limit how long a player waits for an answer and decide
 * what he is told. The mediator's messages are collected in one list, so the order of spinner and
 * text can be compared. Run moves the clock, so waits of a minute cost no real time.
 */
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Backend;

public class PlayerCallTests : UiTest
{
    readonly PlayerCall call = new();
    /// <summary>
    /// Stays open until a test sets it, which is how silence is played.
    /// </summary>
    readonly TaskCompletionSource<Response<string>> answer = new();
    readonly List<string> told = [];
    int asked;

    public PlayerCallTests()
    {
        Mediator.Subscribe<ShowInfoExternal>(message => told.Add(message.Info));
        Mediator.Subscribe<OpenLoadingScreen>(_ => told.Add("spinner"));
        Mediator.Subscribe<CloseLoadingScreen>(_ => told.Add("spinner gone"));
    }

    [Fact]
    public void A_second_tap_asks_nothing_and_a_refusal_is_told()
    {
        // The second call returns at once as already handled, so no error is shown for it and the
        // request goes out once.
        var (first, second) = (Ask(), Ask());
        Assert.True(second.Result is { Success: false, HandledError: true });
        answer.SetResult(new(new ResponseDto<string> { Errors = [new ErrorDto { BusinessCode = 1601 }] }) { ErrorMessage = "No." });
        Run(0.1f);
        Assert.Equal((1, false), (asked, first.Result.IsUnanswered));
        Assert.Equal(["spinner", "spinner gone", "No."], told);
    }

    [Fact]
    public void Silence_ends_after_20_seconds_but_not_while_the_player_is_asked_something()
    {
        var first = Ask();
        Run(15);
        // The 60 seconds under Lift don't count: 15 + 4 = 19 is still within the limit, 2 more are
        // beyond it.
        using (LoadingScreen.Lift())
            Run(60);
        Run(4);
        Assert.False(first.IsCompleted);
        Run(2);
        Assert.True(first.Result.IsUnanswered);
        Assert.Equal(LocalizationService.Get(LocKeys.Error.RequestTimeout), told[^1]);
    }

    [Fact]
    public void Calls_that_one_tap_sets_off_share_a_limit_that_leaves_time_for_the_last_word()
    {
        var ends = new List<double>();
        var (start, never) = (Clock.Now, new TaskCompletionSource<Response<string>>());
        var all = AskInARow();
        Run(15);
        // What he is asked meanwhile, and what a page asks that lies over it all, doesn't count.
        using (LoadingScreen.Lift())
        {
            Run(60);
            // Moves the start along, so that the ends below leave out the time that was lifted.
            start += 60;
        }
        Run(20);
        Assert.True(all.IsCompleted);
        // The first call ends by itself after 10 seconds. The next never gets an answer and is cut
        // off at 25, and the last word has until 30.
        Assert.Equal([10, 25, 30], ends.Select(end => Math.Round(end)));

        async Task AskInARow()
        {
            using var spinner = LoadingScreen.Show();
            await ShortWait.For(async limit =>
            {
                await Wait.RealSeconds(10, limit);
                return Response<string>.Handled;
            });
            ends.Add(Clock.Now - start);
            foreach (var isLastWord in new[] { false, true })
            {
                await ShortWait.For(limit => never.Task.WaitAsync(limit), isLastWord: isLastWord);
                ends.Add(Clock.Now - start);
            }
        }
    }

    [Fact]
    public void It_ends_in_silence_with_the_session()
    {
        var first = Ask();
        // The end of the session cancels the call; it doesn't come back as unanswered, so no text
        // follows the spinner.
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Run(0.1f);
        Assert.True(first.IsCanceled);
        Assert.Equal(["spinner", "spinner gone"], told);
    }

    Task<Response<string>> Ask() => call.Ask(limit =>
    {
        asked++;
        return answer.Task.WaitAsync(limit);
    });
}
