/*
 * Checks which analytics events the app tells and what becomes of them when they cannot be
 * delivered. The test class itself stands in for the hosted service: each event ends up as one
 * line in told, and isReceived decides whether its delivery succeeds, fails or stays open. The
 * tests drive the app by messages, server events and button handlers and then compare the lines in
 * order.
 */
using Autofac;
using Xunit;
using static SampleApp;

namespace Game.Tests.Analytics;

public class AnalyticsTests : AppTest, IHostedAnalytics
{
    readonly List<string> told = [];
    /// <summary>
    /// Returned for each event. A test replaces it before the events are sent, to refuse them or
    /// hold them back.
    /// </summary>
    Task isReceived = Task.CompletedTask;

    IAnalyticsService Service => Services.Resolve<IAnalyticsService>();

    [Fact]
    public void A_match_is_told_from_the_queue_to_the_results()
    {
        Mediator.Raise(new OpenCreateLobby(App.Game, "queue", PushMode.InFront));
        // The name in the metadata, m1, is what the later events tell as machine_id.
        App.Say("queue:machines:assigned", new { queueId = "queue", stream = new { type = "webrtc", url = "ws://127.0.0.1/", metadata = new { name = "m1", appName = "live" } } });
        App.Play(60, Participant(Own, 0, 5), Participant(Cat, 0, 5));
        var controls = App.Screen.Controls;
        // Press and release are two events: the first is told as left, the second as stop.
        controls.LeftButton.OnClickStateChanged!(true);
        controls.LeftButton.OnClickStateChanged!(false);
        controls.CatchButton.OnClickStateChanged!(true);
        controls.OnBoosterAcked!("EXTRA_GRAB");
        App.Say("match:ended", new { matchId = MatchId, participants = new[] { new { playerId = Own, score = 9, position = 1 } } });
        Run(3);
        // The exit is told only when the results are closed, so this tap brings the last line.
        TestInput.Tap(Scene.FindFirst<ResultsPanel>()!.Object.AllInChildren<Button>().First(button => button.Object.AllInChildren<Label>().Any(label => label.Text == "CLOSE")));

        Assert.Equal(
        [
            "EVENT_MATCH_QUEUE_START player_id=sample arena=standard stake=0 currency=cash",
            "EVENT_MATCH_START player_id=sample match_id=no_id arena=standard stake=0 currency=cash",
            "EVENT_MATCH_MOVE player_id=sample machine_id=m1 action_type=left success=0",
            "EVENT_MATCH_MOVE player_id=sample machine_id=m1 action_type=stop success=0",
            "EVENT_MATCH_GRAB player_id=sample machine_id=m1",
            "EVENT_MATCH_BOOSTER player_id=sample booster_type=extra_grab booster_number=0",
            "EVENT_MATCH_WIN_EXIT player_id=sample match_id=no_id arena=standard currency=cash stake=0 score=9",
        ], told);
    }

    [Fact]
    public void An_event_that_cannot_be_told_stops_nobody()
    {
        isReceived = Task.FromException(new HttpRequestException("refused"));
        var tracker = Services.Resolve<IGameplayAnalytics>();
        // Without a match nothing is told of the start, and the grab comes without a machine_id.
        // The failed delivery must reach neither the tracker's caller nor the opening of the
        // profile.
        tracker.Track_MatchStart(null);
        tracker.Track_MatchGrab();
        Mediator.Raise(new OpenProfile(PushMode.InFront));
        Run(0.6f);
        Assert.Equal(["EVENT_MATCH_GRAB player_id=sample", "EVENT_PROFILE_OPEN player_id=sample"], told);
    }

    [Fact]
    public void A_scheduled_event_stays_on_the_device_until_it_has_arrived()
    {
        var arrival = new TaskCompletionSource();
        // Holds the delivery open, so that the storage can be looked at between sending and
        // arrival.
        isReceived = arrival.Task;
        // The values have different types on purpose, as the storage has to bring each back; the
        // price is compared as a decimal below.
        Service.LogEventScheduled("first", [new("text", "a"), new("small", (byte)7), new("price", 4.99m), new("time", new DateTime(2026, 3, 5, 7, 8, 9, DateTimeKind.Utc))]);
        var flush = Service.FlushScheduledEventsAsync();
        Assert.Equal("first text=a small=7 price=4.99 time=2026-03-05T07:08:09.0000000Z", Assert.Single(told));

        // Ended meanwhile, the app begins with what has not arrived.
        var stored = Assert.Single(ScheduledEventsStorage.Load());
        Assert.Equal(("first", 4.99m), (stored.EventName, stored.Parameters[2].Value));
        // The flush goes on inside this call, so it is complete on the next line without running
        // the loop.
        arrival.SetResult();
        Assert.True(flush.IsCompletedSuccessfully);
        Assert.Empty(ScheduledEventsStorage.Load());
    }

    [Fact]
    public void Stored_events_that_cannot_be_read_are_forgotten()
    {
        // A text that the storage cannot read. Load gives an empty list and also removes the key,
        // so the same text is not met again at the next start.
        Preferences.Set("Analytics_ScheduledEvents", "AgAAAA==");
        Assert.Empty(ScheduledEventsStorage.Load());
        Assert.False(Preferences.Has("Analytics_ScheduledEvents"));
    }

    Task IHostedAnalytics.LogEventAsync(string eventName, IReadOnlyList<EventParameter>? parameters)
    {
        // The timestamp is left out because it differs in each run, and the invariant format
        // writes 4.99 with a point in any culture.
        told.Add(string.Join(' ', parameters!.Where(parameter => parameter.Name != "timestamp").Select(parameter => FormattableString.Invariant($"{parameter.Name}={parameter.Value}")).Prepend(eventName)));
        return isReceived;
    }

    /// <summary>
    /// The container must not dispose the test when it is disposed itself, hence ExternallyOwned.
    /// </summary>
    protected override void Configure(ContainerBuilder builder) => builder.RegisterInstance<IHostedAnalytics>(this).ExternallyOwned();
}
