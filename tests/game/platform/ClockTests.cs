/*
 * Checks that the app's clock follows the time servers and not the device. A movable device clock
 * plays a wrong setting or a long sleep, and the practice server can shift its own time or fail.
 * Tests wait for log lines to know how far the clock has come, then compare it with the real time
 * of the machine.
 */
using Xunit;

namespace Game.Tests.Platform;

public sealed class ClockTests
{
    [Theory]
    [InlineData(-1200)]
    [InlineData(1.4)]
    public void The_time_is_right_within_a_second_whatever_becomes_of_the_devices_clock(double ahead)
    {
        using var phone = new PracticePhone();
        var device = new MovableClock { Ahead = TimeSpan.FromSeconds(ahead) };
        using var clock = new AppTimeService(new OnlineTimeManager()) { Device = device };
        clock.Initialise();
        PracticePhone.Until(() => IsRight(clock));

        device.Ahead = TimeSpan.FromSeconds(17);
        Loop.Step();
        Assert.True(IsRight(clock));
        // The same moment written with an offset of seven hours must still be 90 s away, not
        // hours.
        Assert.Equal(90, clock.TimeUntilSpecified(DateTimeOffset.UtcNow.AddSeconds(90).ToOffset(TimeSpan.FromHours(7))).TotalSeconds, tolerance: 1);
    }

    [Fact]
    public void Without_an_answer_it_runs_on_and_asks_again()
    {
        using var phone = new PracticePhone();
        phone.Switch(new
        {
            clockOffsetSeconds = 3600,
            faults = new[] { new { on = "GET /time/one", times = 1, status = 503 }, new { on = "GET /time/two", times = 1, status = 503 } },
        });
        using var clock = new AppTimeService(new OnlineTimeManager());
        clock.Initialise();
        // Both servers have failed once by now, so the clock still shows the device's time.
        PracticePhone.Until(() => phone.Log.Lines.Any(line => line.Message.Contains("retrying in 10s")));
        Assert.Equal(0, Ahead(), tolerance: 1);

        // Passes the announced ten seconds in one frame; the next answers are 3600 s ahead, hence
        // the 60 minutes.
        Loop.Step(10);
        PracticePhone.Until(() => Math.Abs(Ahead() - 60) < 1);

        double Ahead() => (clock.GetUtcNow() - DateTimeOffset.UtcNow).TotalMinutes;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void After_a_sleep_of_the_device_it_is_set_again_although_the_network_comes_back_late(int failures)
    {
        using var phone = new PracticePhone();
        var device = new MovableClock();
        using var clock = new AppTimeService(new OnlineTimeManager()) { Device = device };
        clock.Initialise();
        PracticePhone.Until(() => phone.Log.Lines.Any(line => line.Message.Contains("Set to")));

        // With failures 0, Take(0) leaves no faults; with 1, both servers fail once.
        phone.Switch(new { clockOffsetSeconds = 3600, faults = new[] { "one", "two" }.Take(failures * 2).Select(server => new { on = "GET /time/" + server, times = failures, status = 503 }) });
        device.Ahead = TimeSpan.FromHours(1);
        clock.Frame();
        if (failures > 0)
        {
            PracticePhone.Until(() => phone.Log.Lines.Any(line => line.Message.Contains("retrying in 10s")));
            Loop.Step(10);
        }

        // The server is an hour ahead; 59 minutes leaves room for the time the test itself takes.
        PracticePhone.Until(() => clock.GetUtcNow() > DateTimeOffset.UtcNow.AddMinutes(59));
    }

    /// <summary>
    /// Duration drops the sign, so running behind counts as much as running ahead.
    /// </summary>
    static bool IsRight(AppTimeService clock) => (clock.GetUtcNow() - DateTimeOffset.UtcNow).Duration() <= TimeSpan.FromSeconds(1);

    sealed class MovableClock : TimeProvider
    {
        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
    }
}
