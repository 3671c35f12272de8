/*
 * Checks how push messages are shown and how the push token is fetched, dropped and renewed. The
 * tests with a PracticePhone run the app against a practice back end: they start the services,
 * activate a receiver and then ask for its token through PracticePhone.Run, which keeps the frame
 * loop going until the task ends. The tests of PushTokenCache need no back end; they reset the
 * static loop first and move its time by hand with Loop.Step.
 */
using Xunit;

namespace Game.Tests.Platform;

public sealed class PushTests
{
    [Fact]
    public void A_message_reaches_the_log_and_the_top_of_the_phone()
    {
        using var phone = new PracticePhone();
        PhoneSettings.Change(settings => settings.Permissions["android.permission.POST_NOTIFICATIONS"] = RuntimePermission.Status.Granted);
        phone.StartServices();
        using var receiver = new HostedPushReceiver();
        receiver.Activate();
        Assert.Equal(32, PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3)))!.Length);

        HostedEvents.Received += (name, _) => Assert.NotEqual("suspicious-activity", name);
        // Sent before the push, so that the app has had its chance to hear of it when the banner
        // appears.
        phone.Do(new { @do = "suspicious-activity" });
        phone.Do(new { @do = "push", title = "Come back", body = "Your gems are waiting" });
        PracticePhone.Until(() => Scene.FindObject("PushBanner") is not null);
        Assert.Contains(phone.Log.Lines, line => line.Message == "[HostedPushReceiver] Message received. Title: Come back, Body: Your gems are waiting");
        Loop.Step(4.1f);
        Loop.Step();
        Assert.Null(Scene.FindObject("PushBanner"));
    }

    [Fact]
    public void The_players_wish_outlives_a_restart_and_decides_over_the_token()
    {
        using var phone = new PracticePhone();
        phone.StartServices();
        // Not a using variable, because the second run of the app assigns a new receiver to it.
        var receiver = new HostedPushReceiver();
        receiver.Activate();
        var first = PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3)));
        receiver.SetTokenRegistrationEnabled(false);
        PracticePhone.Until(() => receiver.Token is null);

        phone.StartApp();
        phone.StartServices();
        receiver = new HostedPushReceiver();
        receiver.Activate();
        Assert.False(receiver.IsTokenRegistrationEnabled);
        // Nobody told the new receiver of the wish, so it must come from what the first run left
        // on disk.
        Assert.Null(PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3))));
        receiver.SetTokenRegistrationEnabled(true);
        Assert.NotEqual(first, PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3))));
    }

    [Fact]
    public void Whoever_switches_messages_off_and_at_once_on_again_has_a_new_token()
    {
        using var phone = new PracticePhone();
        phone.StartServices();
        using var receiver = new HostedPushReceiver();
        receiver.Activate();
        var first = PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3)));
        // Slow answers keep the switching off under way while the switching on follows one step
        // later.
        phone.Switch(new { latencyMs = 200 });
        receiver.SetTokenRegistrationEnabled(false);
        Loop.Step();
        receiver.SetTokenRegistrationEnabled(true);
        // The former token has to be seen to go first, or the next request might still be answered
        // with it.
        PracticePhone.Until(() => receiver.Token is null);
        var second = PracticePhone.Run(() => receiver.GetTokenAsync(TimeSpan.FromSeconds(3)));
        Assert.NotNull(second);
        Assert.NotEqual(first, second);
    }

    [Fact]
    public void A_fetched_token_never_replaces_one_that_came_meanwhile()
    {
        Loop.Reset();
        using var cache = new PushTokenCache();
        var changes = new List<string>();
        cache.TokenChanged += changes.Add;
        cache.BeginFetch(TimeSpan.FromSeconds(15));
        var waiting = cache.GetTokenAsync(TimeSpan.FromSeconds(3), default);
        Assert.False(waiting.IsCompleted);

        // The result tells whether the token changed: true at first, false for the same one again.
        // The fetched token is refused although its fetch began earlier.
        Assert.True(cache.Set("received"));
        Assert.False(cache.Set("received"));
        Assert.False(cache.SetFetched("fetched"));
        // The waiting caller gets its turn in this step. Reading Result of an open task would
        // block the very thread that drives the loop.
        Loop.Step();

        Assert.Equal("received", waiting.Result);
        Assert.Equal(["received"], changes);
    }

    [Fact]
    public void Whoever_waits_for_a_token_is_let_go_after_a_while()
    {
        Loop.Reset();
        using var log = new Framework.RecordingLog();
        using var cache = new PushTokenCache();
        cache.BeginFetch(TimeSpan.FromSeconds(15));
        var impatient = cache.GetTokenAsync(TimeSpan.FromSeconds(3), default);
        var patient = cache.GetTokenAsync(TimeSpan.FromSeconds(60), default);
        // After 4 s the limit of 3 s is over, that of 60 s is not. Twelve more make 16 s, past the
        // 15 s of the fetch, whose end also lets the patient caller go.
        Loop.Step(4);
        Loop.Step();
        Assert.Equal((true, false), (impatient.IsCompleted, patient.IsCompleted));
        Loop.Step(12);
        Loop.Step();
        Assert.Equal((true, false), (patient.IsCompleted, cache.IsFetching));
        // Single allows one line only, so the impatient caller's giving up is not logged.
        Assert.Contains("No push token 15 s", log.Lines.Single().Message);
    }

    /// <summary>
    /// Up to six characters only the length is shown, since the first six would be the whole token.
    /// </summary>
    [Theory]
    [InlineData(null, "null")]
    [InlineData("123456", "…(len 6)")]
    [InlineData("1234567", "123456…(len 7)")]
    public void A_token_is_masked_in_the_log(string? token, string shown) => Assert.Equal(shown, PushTokenFormat.Mask(token));
}
