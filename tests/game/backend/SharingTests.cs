/*
 * Exercises how reads of the back end share and keep their answers, and how ASyncContext lets
 * several callers wait for one piece of work. The request tests script replies on client.Line, run
 * their async body through TestClient.Run, which steps the frame loop until the task ends, and
 * then read client.Line.Sent to see what went out. Replies are handed out in the order in which
 * they were added. Two tests use the nested Sharing directly, with a TaskCompletionSource as work
 * that ends when they say so.
 */
using Xunit;

namespace Game.Tests.Backend;

public sealed class SharingTests : IDisposable
{
    readonly TestClient client = new();
    readonly IJentriRestService service;

    public SharingTests() => service = client.Factory.GetJentriRestService();

    public void Dispose() => client.Dispose();

    [Fact]
    public void Equal_questions_at_the_same_time_are_asked_once()
    {
        client.Line.AnswersLater(out var answer);
        var answers = TestClient.Run(async () =>
        {
            // The two equal reads share one request, the path with a capital L counts as another
            // question, and both posts go out: 1 + 1 + 2 makes the 4 expected below.
            var calls = new[] { Get("/api/list"), Get("/api/list"), Get("/api/List"), Post("/api/list"), Post("/api/list") };
            await Wait.NextFrame();
            answer.SetResult("""{"data": "one"}""");
            return await Task.WhenAll(calls);
        });
        Assert.All(answers, response => Assert.Equal("one", response.Data));
        Assert.Equal(4, client.Line.Sent.Count);

        // Sharing ends with the answer. It carried no caching headers, so the same question is
        // sent a fifth time.
        TestClient.Run(() => Get("/api/list"));
        Assert.Equal(5, client.Line.Sent.Count);
    }

    [Fact]
    public void Who_asks_again_later_does_not_wait_for_an_answer_that_never_came()
    {
        client.Line.Hangs().Answers(200, """{"data": "one"}""");
        Assert.Equal("one", TestClient.Run(async () =>
        {
            Get("/api/list").Forget();
            await Wait.Seconds(6);
            return (await Get("/api/list")).Data;
        }));
        // The second question is asked at 6 seconds and answered by 6.5, so it got a request of
        // its own instead of waiting on the hanging one.
        Assert.InRange(Clock.Now, 6, 6.5);
    }

    [Fact]
    public void Who_asks_after_a_change_gets_no_answer_from_before_it()
    {
        client.Line.AnswersLater(out var late).Answers(200, """{"data": "done"}""").Answers(200, """{"data": "new"}""");
        Assert.Equal("new", TestClient.Run(async () =>
        {
            var before = Get("/api/wallet");
            await Post("/api/buy");
            // The first read is still open here, but the post since then forbids sharing it, so
            // this one takes the third reply.
            var after = Get("/api/wallet");
            await Wait.NextFrame();
            late.SetResult("""{"data": "old"}""");
            await before;
            return (await after).Data;
        }));
    }

    [Fact]
    public void One_who_leaves_disturbs_nobody_and_the_last_one_ends_the_work()
    {
        var sharing = new Sharing();
        var work = new TaskCompletionSource<string?>();
        using CancellationTokenSource first = new(), second = new();
        TestClient.Run(async () =>
        {
            var cancelled = new List<int>();
            var round = 0;
            Task<string?> Work(CancellationToken token)
            {
                var number = ++round;
                // The token is only noted and not obeyed, so the work stays open after its
                // cancellation.
                token.Register(() => cancelled.Add(number));
                return work.Task;
            }

            var leader = sharing.RunOnceOrWait(Work, first.Token);
            var follower = sharing.RunOnceOrWait(Work, second.Token);
            first.Cancel();
            await Assert.ThrowsAnyAsync<OperationCanceledException>(() => leader);
            Assert.Empty(cancelled);
            second.Cancel();
            await Assert.ThrowsAnyAsync<OperationCanceledException>(() => follower);
            Assert.Equal([1], cancelled);

            // The old work has not ended yet; a new caller must not be given its cancelled result.
            var newcomer = sharing.RunOnceOrWait(Work);
            // Round 2 shows that the work was started anew. Both rounds return the same task, so
            // one SetResult ends both.
            Assert.Equal(2, round);
            work.SetResult("done");
            Assert.Equal(new SyncOutcome<string>(true, true, "done"), await newcomer);
            return true;
        });
    }

    [Fact]
    public void A_failure_reaches_only_the_one_who_started_the_work() => TestClient.Run(async () =>
    {
        var sharing = new Sharing();
        var work = new TaskCompletionSource<string?>();
        var leader = sharing.RunOnceOrWait(_ => work.Task);
        // This delegate would throw if it were called; the follower only waits for the leader's
        // work.
        var follower = sharing.RunOnceOrWait(_ => throw new InvalidOperationException("never asked"));
        work.SetException(new InvalidDataException());
        await Assert.ThrowsAsync<InvalidDataException>(() => leader);
        Assert.Equal(new SyncOutcome<string>(false, false, null), await follower);
        return true;
    });

    [Fact]
    public void A_fresh_answer_is_kept_and_an_old_one_is_asked_about()
    {
        client.Line
            .Answers(200, """{"data": "one"}""", ("ETag", "W/\"1\""), ("Cache-Control", "public, Max-Age=600"))
            .Answers(304, "", ("ETag", "W/\"2\""))
            .Answers(200, """{"data": "two"}""");
        Assert.Equal(["one", "one"], [Ask(), Ask()]);
        Assert.Single(client.Line.Sent);

        // Also after a restart.
        client.StartAgain();
        Assert.Equal("one", Ask());
        // An age of exactly 600 seconds is already too old. The question goes out with the first
        // ETag, and the 304 brings back the kept "one" under the second ETag.
        client.Clock.Now += TimeSpan.FromSeconds(600);
        Assert.Equal("one", Ask());
        // The 304 gave no new max-age, so the answer is asked about again at the same moment, now
        // with W/"2".
        Assert.Equal("two", Ask());
        Assert.Equal([null, "W/\"1\"", "W/\"2\""], client.Line.Sent.Select(sent => sent.Headers.GetValueOrDefault("If-None-Match")));

        // Takes the service from the factory on each call, because StartAgain disposes the factory
        // that the field came from.
        string? Ask() => TestClient.Run(() => client.Factory.GetJentriRestService().Get<string>("/api/list")).Data;
    }

    [Fact]
    public void The_next_player_sees_nothing_of_the_one_before()
    {
        client.Line
            .AnswersLater(out var late, ("ETag", "\"1\""), ("Cache-Control", "max-age=600"))
            .Answers(200, """{"data": "mine"}""");
        var (old, own) = TestClient.Run(async () =>
        {
            var before = Get("/api/wallet");
            await Wait.NextFrame();
            Mediator.Raise(new UserLoggedOut());
            var after = await Get("/api/wallet");
            late.SetResult("""{"data": "former player's"}""");
            return ((await before).Data, after.Data);
        });
        Assert.Equal(("former player's", "mine"), (old, own));
        // The late reply allowed itself 600 seconds of keeping; had it been stored after the
        // log-out, it would turn up here.
        Assert.Equal("mine", TestClient.Run(() => Get("/api/wallet")).Data);
    }

    [Theory]
    [InlineData("no base64!")]
    [InlineData("BQAAAAFh")]
    [InlineData("/////w==")]
    public void A_damaged_snapshot_is_dropped(string snapshot)
    {
        Preferences.Set("RestCache.ETags", snapshot);
        client.Line.Answers(200, """{"data": "one"}""");
        // The snapshot has to be in the preferences first, as the constructor alone must drop it:
        // the check below comes before any request.
        var factory = new RestFactory(
            client.Http, new ResponseMessageProcessor(), client.Client, client.Clock, client.ConnectionIssues, client);
        Assert.False(Preferences.Has("RestCache.ETags"));
        Assert.Equal("one", TestClient.Run(() => factory.GetJentriRestService().Get<string>("/api/list")).Data);
        factory.Dispose();
    }

    Task<Response<string>> Get(string path) => service.Get<string>(path);

    Task<Response<string>> Post(string path) => service.Post<string>(path);

    sealed class Sharing : ASyncContext<string>
    {
        protected override bool IsSuccess(string? result) => result is not null;
    }
}
