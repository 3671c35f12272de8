/*
 * Measures what repeated matches leave behind in memory and threads, how long a press takes to
 * reach the back end and then the screen, and what the counting of a press costs. Each test is
 * explicit, so it runs only when asked for; it starts with a player in the arena and writes its
 * figures before it asserts. The press test needs two threads: the test's own runs the game loop,
 * while a task plays finger and eye on a virtual screen.
 */
using System.Diagnostics;
using Autofac;
using Engine.Tests;
using Practice.Matches;
using Practice.Players;
using Practice.Sockets;
using SDL;
using Xunit;

namespace Play.Tests;

/// <summary>What takes too long for every day; the README names the command.</summary>
public sealed class Measurements : IDisposable
{
    const int Presses = 10;

    readonly BackEnd backEnd;
    readonly ITestOutputHelper output;
    readonly AutomaticPlayer player;

    public Measurements(BackEnd backEnd, ITestOutputHelper output)
    {
        (this.backEnd, this.output) = (backEnd, output);
        player = AutomaticPlayer.InArena(backEnd);
    }

    public void Dispose()
    {
        player.Dispose();
        backEnd.Reset();
    }

    [Fact(Explicit = true)]
    public void Ten_matches_leave_nothing_behind()
    {
        // Three before the count: they still load and compile what the others use.
        for (var match = 0; match < 3; match++)
            PlayMatch();
        var usage = Enumerable.Range(1, 10).Select(match =>
        {
            PlayMatch();
            var (megabytes, threads) = Usage();
            output.WriteLine($"After match {match}: {megabytes:0} MB, {threads} threads");
            return (megabytes, threads);
        }).ToArray();
        // Each match leaves a little more or less that is on its way out: the least of some says what stays.
        var (first, last) = (usage[..5], usage[5..]);
        // With 400 MB as the least of the first five, one of matches six to ten must end at 440 MB
        // or less.
        Assert.InRange(last.Min(one => one.megabytes), 0, first.Min(one => one.megabytes) * 1.1);
        Assert.InRange(last.Min(one => one.threads), 0, first.Min(one => one.threads) * 1.1);
    }

    /// <summary>From the finger's event to the picture on the screen, with the practice machine and its camera in between.</summary>
    [Fact(Explicit = true)]
    public void The_claw_is_seen_to_follow_a_press_within_120_ms()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux(), "The virtual screen is X11's.");
        using var screen = new VirtualScreen(540, 1080);
        Application.ScreenSize = new(540, 1080);
        player.EnterMatch();
        // At speed 1 the server's clock keeps pace with the stopwatch that takes the times.
        backEnd.Server.Clock.Speed = 1;
        PlayerSocket? line = null;
        backEnd.Server.Get<Arcade>().With(backEnd.Server.Get<PlayerBook>().FindByIdOrNickname(player.Nickname)!.Id, (_, seat) => line = seat.Line);
        var controls = Scene.FindFirst<MachinePanel>()!.Controls;
        var arrows = new[] { TestInput.CenterOf(controls.LeftButton), TestInput.CenterOf(controls.RightButton) };
        var (heard, seen) = (new List<double>(), new List<double>());
        // Loop.Run below holds this thread until the game quits, so the presses have to come from
        // another.
        var hand = Task.Run(() =>
        {
            Thread.Sleep(1000);
            for (var press = 0; press < Presses; press++)
            {
                WaitForRest(screen);
                // Anywhere between two frames.
                Thread.Sleep(Random.Shared.Next(40));
                var rest = LookAtClaw(screen);
                var (time, pressed) = (backEnd.Server.Clock.GetUtcNow(), Stopwatch.GetTimestamp());
                Touch(arrows[press % 2], isDown: true);
                // Heard means that the line's last sign of life is later than the press. After
                // 1000 ms the wait ends anyway, also while line is null, and the press then counts
                // with about a second.
                SpinWait.SpinUntil(() => line?.LastHeard > time, 1000);
                heard.Add(Stopwatch.GetElapsedTime(pressed).TotalMilliseconds);
                // Timed from the same press, so this span contains the one before and cannot be
                // shorter.
                SpinWait.SpinUntil(() => HasMoved(rest, LookAtClaw(screen)), 1000);
                seen.Add(Stopwatch.GetElapsedTime(pressed).TotalMilliseconds);
                Touch(arrows[press % 2], isDown: false);
            }

            // Without this Loop.Run would not return once the presses are done.
            Loop.Post(Application.Quit);
        });
        Loop.Run("Jentri", 540, 1080);
        // Also brings an exception from the task into the test.
        hand.Wait();
        output.WriteLine($"Press to the command at the back end: {Describe(heard)}");
        output.WriteLine($"Press to movement on the screen: {Describe(seen)}");
        Assert.InRange(Median(heard), 0, 1000 / 30.0);
        Assert.InRange(Median(seen), 0, 120);
    }

    static uint[] LookAtClaw(VirtualScreen screen) => screen.Look(180, 240, 520, 420);

    [Fact(Explicit = true)]
    public void A_press_of_an_arrow_is_counted_within_a_tenth_of_a_millisecond()
    {
        var analytics = Scene.FindFirst<MainLifetimeScope>()!.Container.Resolve<IGameplayAnalytics>();
        // Of 300 calls the first 100 are dropped as warm-up. That leaves 200 in order: index 100
        // is the upper median, index 190 the 95th percentile.
        var costs = Enumerable.Range(0, 300).Select(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            analytics.Track_MatchMove("left");
            var cost = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // The cost is taken already, so what the loop does here does not count.
            Loop.Step();
            return cost;
        }).Skip(100).Order().ToArray();
        output.WriteLine($"The event of a press, with its line in the log: median {costs[100]:0.000} ms, 95th percentile {costs[190]:0.000} ms");
        Assert.InRange(costs[100], 0, 0.1);
    }

    static void WaitForRest(VirtualScreen screen)
    {
        for (var before = LookAtClaw(screen); ;)
        {
            Thread.Sleep(300);
            var now = LookAtClaw(screen);
            // One byte of each pixel is compared: from 100 to 133 it counts as changed, from 100
            // to 132 it does not. 300 changed pixels are still rest, 301 are movement.
            if (!HasMoved(before, now))
                return;
            // Each look is compared with the one 300 ms before it, not with the first, so the claw
            // may come to rest anywhere.
            before = now;
        }
    }

    /// <summary>More than what the camera's noise and a claw that still swings a little change.</summary>
    static bool HasMoved(uint[] before, uint[] now) =>
        now.Zip(before).Count(pixel => Math.Abs((int)(pixel.First >> 8 & 255) - (int)(pixel.Second >> 8 & 255)) > 32) > 300;

    /// <summary>What the window hears from the desktop.</summary>
    static unsafe void Touch(Vector2 at, bool isDown)
    {
        var type = isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        // SDL counts y from the top, the game from the bottom: on a screen 1080 high, 200 becomes
        // 880.
        var happened = new SDL_Event { button = new SDL_MouseButtonEvent { type = type, button = 1, down = isDown, x = at.X, y = Application.ScreenSize.Y - at.Y } };
        SDL3.SDL_PushEvent(&happened);
    }

    /// <summary>
    /// With an even count this is the upper of the two middle values: of ten, index 5, the sixth
    /// smallest.
    /// </summary>
    static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    static string Describe(List<double> milliseconds) => $"{Median(milliseconds):0} ms in the median, {milliseconds.Min():0} to {milliseconds.Max():0} ms";

    void PlayMatch()
    {
        player.EnterMatch();
        player.PlayToTheEnd();
        player.GoToArena();
        player.Pass(10);
    }

    /// <summary>Of the game and its back end together.</summary>
    internal static (double Megabytes, int Threads) Usage()
    {
        // The first collection finds what has finalizers, the wait lets them run, and the second
        // frees what they held.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        using var process = Process.GetCurrentProcess();
        return (process.WorkingSet64 / 1e6, process.Threads.Count);
    }
}
