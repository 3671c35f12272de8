/*
 * Checks the app's hosted services, which are analytics, crash reports, pushed events and remote
 * configuration, when they start late, fail or send too much. Most tests use a practice phone:
 * they act before or after StartServices and then read what the server received. The queue and the
 * event stream are tried without the server, with a sender and a network replacement that the test
 * controls. Time passes only by the frames stepped here, so each wait has to be stepped through.
 */
using System.Text.Json;
using Xunit;

namespace Game.Tests.Platform;

public sealed class HostedServicesTests
{
    [Fact]
    public void Events_logged_before_the_services_are_up_arrive_in_order()
    {
        using var phone = new PracticePhone();
        HostedAnalytics.Instance.LogEventAsync("first", [new("text", "a"), new("whole", 2L), new("number", 0.5)]);
        // One character too long: of the four events logged, this one must be missing, while the
        // next, with 40, arrives.
        HostedAnalytics.Instance.LogEventAsync(new string('x', 41));
        HostedAnalytics.Instance.LogEventAsync(new string('y', 40));
        phone.StartServices();
        HostedAnalytics.Instance.LogEventAsync("last");

        PracticePhone.Until(() => phone.Read("/hosted/analytics").Length == 3);
        var events = phone.Read("/hosted/analytics");
        Assert.Equal(["first", new string('y', 40), "last"], events.Select(sent => sent.GetProperty("name").GetString()));
        Assert.Equal("""{"text":"a","whole":2,"number":0.5}""", events[0].GetProperty("parameters").ToString());
    }

    [Fact]
    public void A_service_that_keeps_silent_does_not_fill_the_memory()
    {
        Loop.Reset();
        var silence = new TaskCompletionSource();
        IReadOnlyList<int> sent = [];
        var queue = new HostedQueue<int>(reports =>
        {
            sent = reports;
            return silence.Task;
        });
        queue.Start();
        for (var i = 0; i < 1500; i++)
            queue.Add(i);
        // The new task is put in place before the old one fails, because SetException may run the
        // queue's continuation at once, and a resend must then meet silence again and not the
        // failed task.
        var ended = silence;
        silence = new();
        ended.SetException(new HttpRequestException("no answer in time"));
        Loop.Step(6);
        Loop.Step();
        // Of 0 to 1499 the oldest 500 are dropped, leaving the 1000 from 500 to 1499.
        Assert.Equal(Enumerable.Range(500, 1000), sent);
    }

    [Fact]
    public void However_much_the_services_tell_at_once_the_game_goes_on()
    {
        using var phone = new PracticePhone();
        List<string> heard = [];
        // The first connection brings 50 small messages and one of twice the permitted size; every
        // later connection brings a single 2.
        string[] answers = [string.Concat(Enumerable.Repeat("data: 1\n\n", 50)) + $"data: \"{new string('a', 2 * Network.LargestMessage)}\"\n\n", "data: 2\n\n"];
        var connections = 0;
        Network.Replacement = (_, _) => Task.FromResult(new HttpResponseMessage { Content = new StringContent(answers[Math.Min(connections++, 1)]) });
        try
        {
            HostedEvents.Received += (_, content) => heard.Add(content.GetRawText());
            HostedEvents.ListenAsync().Forget();
            PracticePhone.Until(() => heard.Count > 0);
            Loop.Step();
            // After one more frame only a few of the 50 may have been handed out, so a flood is
            // spread over frames.
            Assert.InRange(heard.Count, 1, 3);
            PracticePhone.Until(() => connections == 2 && heard.Count > 50);
            // The oversized message is not passed on, yet what came before it is kept and the next
            // connection is heard.
            Assert.Equal([.. Enumerable.Repeat("1", 50), "2"], heard);
        }
        finally
        {
            // The replacement is static and would otherwise answer the requests of other tests.
            Network.Replacement = null;
        }
    }

    [Fact]
    public void An_exception_is_reported_with_the_lines_before_it_and_the_apps_state()
    {
        using var phone = new PracticePhone();
        Debug.AddGlobalDecorator(inner => new FenloLib.CustomLogger.CrashReportLogger(inner));
        Debug.Log("a line");
        Debug.LogException(new InvalidOperationException("broken"));
        phone.StartServices();

        // Several reports arrive, and only one of them carries an exception as text; the others
        // are told apart by the kind of that property.
        PracticePhone.Until(() => Reports().Length >= 3);
        var reports = Reports();
        var crash = Assert.Single(reports, report => report.TryGetProperty("exception", out var text) && text.ValueKind == JsonValueKind.String);
        Assert.Equal(["a line", "broken"], crash.GetProperty("lines").EnumerateArray().Select(line => line.GetString()));
        Assert.Contains("broken", crash.GetProperty("exception").GetString());
        Assert.Contains(reports, report => report.GetProperty("keys").TryGetProperty("core-network", out _));

        Application.Quit();
        // Read with no frame in between, so the last report must have reached the server before
        // Quit returns.
        Assert.Equal("True", Reports()[^1].GetProperty("keys").GetProperty("core-quit").GetString());

        JsonElement[] Reports() => [.. phone.Read("/hosted/crash").Select(crash => crash.GetProperty("report"))];
    }

    [Fact]
    public void Remote_values_take_the_place_of_the_defaults_once_they_are_there()
    {
        using var phone = new PracticePhone();
        phone.Switch(new
        {
            config = new { global_logger_level = 4, features_availability = """{"unitydev": {"withdraw_widget": null, "fcm_token": true}}""" },
            faults = new[] { new { on = "GET /hosted/config", times = 1, status = 503 } },
        });
        var config = HostedRemoteConfig.Instance;
        var early = config.GetLongAsync("global_logger_level");
        phone.StartServices();

        // The question asked before the start is answered with the default, 2, as soon as the
        // first fetch fails, and does not wait for another try.
        Assert.Equal((RcStatus.FetchingError, 2), (config.RcStatus, early.Result));
        using var features = new FeaturesAvailabilityService(config);
        Loop.Step();
        Assert.True(features.IsFeatureAvailable("withdraw_widget"));

        // A little over five minutes in steps of a second, which brings the next fetch; the fault
        // was set for one time only.
        for (var i = 0; i < 304; i++)
            Loop.Step(1);
        PracticePhone.Until(() => config.RcStatus == RcStatus.Fetched);
        Loop.Step();

        Assert.Equal(4, PracticePhone.Run(() => config.GetLongAsync("global_logger_level")));
        // A null in the remote value switches off a feature that was on by default, and a null
        // name counts as not available.
        Assert.Equal((false, true, false), (features.IsFeatureAvailable("withdraw_widget"), features.IsFeatureAvailable("fcm_token"), features.IsFeatureAvailable(null)));
        var missing = Assert.Throws<InvalidOperationException>(() => PracticePhone.Run(() => config.GetStringAsync("none")));
        Assert.Equal("RC value requested for key: none and no value found in the defaults.", missing.Message);
    }
}
