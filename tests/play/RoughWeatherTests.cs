using Practice.Matches;
using Practice.Players;
using Practice.Sockets;
using Practice.Storage;
using Practice.Streaming;
using Xunit;

namespace Play.Tests;

/// <summary>
/// One match after the other while lines are cut, answers get lost, pictures freeze, levels and tutorials come due, and game and
/// server are killed. However it comes, the player gets on, nothing lies over his match, and every entry ends in a result or comes back.
/// </summary>
public sealed class RoughWeatherTests : IDisposable
{
    const double LongestWait = 30, LongestAlone = 10, LongestReturn = 15, ShortestLoss = 8, BetweenLooks = 0.25;

    // What may get lost on the way, as the server's fault switch names it.
    static readonly string[] news =
    [
        "queue:update", "queue:ready", "queue:machines:assigned", "match:confirm:ready", "match:started", "match:update", "round-end",
        "match:times:up", "match:ended", "match:state", "queue:join", "machine:start", "machine:control",
    ];

    static readonly string[] calls = ["POST /api/games/cash-entries", "GET /api/games", "GET /api/profile/balances", "POST /api/auth/refresh"];
    static readonly string[] machines = ["m1", "m2", "m3"];

    readonly BackEnd backEnd;
    readonly ITestOutputHelper output;
    readonly AutomaticPlayer player;
    readonly Action[] weather;
    readonly List<string> happened = [];
    readonly string playerId;
    double nextLook, calm, lastNews, withHisMatch;
    string lastSeen = "";
    bool isServerAway;

    // What the weather does next, and when.
    (double At, Action Do)? next;

    public RoughWeatherTests(BackEnd backEnd, ITestOutputHelper output)
    {
        (this.backEnd, this.output) = (backEnd, output);
        player = AutomaticPlayer.InArena(backEnd);
        playerId = backEnd.Server.Get<PlayerBook>().FindByIdOrNickname(player.Nickname)!.Id;
        weather =
        [
            () => CutLine(Random.Shared.Next(12)),
            () => CutLine(Any(0, 0, 0, 70)),
            () => Any(ChangeAddress, () => LosePackets(Any(8, 30, 70)))(),
            () => Do("end-socket"),
            () => Do("cut-video", how: Any("frames", "packets", "signalling"), seconds: Random.Shared.Next(2, 8)),
            () => Break(new { on = Any(news), times = 1, hang = true }),
            () => Break(new { on = Any(news), times = 1, drop = true }),
            () => Break(new { on = Any("machine:control", "machine:start"), times = 3, delayMs = 5000 }),
            () => Break(new { on = Any(calls), times = Random.Shared.Next(1, 4), drop = true }),
            () => Break(new { on = Any(calls), times = Random.Shared.Next(1, 4), status = 503 }),
            LoseTokenService,
            GrowUp,
            () => Mediator.Raise(new ShowInfoExternal("Somebody has something to say.")),
            KillApp,
            KillServer,
        ];
    }

    public void Dispose()
    {
        player.Dispose();
        if (isServerAway)
            backEnd.Start();
        backEnd.Server.Line.Restore();
        backEnd.Server.Clock.Speed = AutomaticPlayer.Speed;
        backEnd.Reset();
    }

    [Fact]
    public void A_few_matches_end_well_in_rough_weather() => Play(4);

    [Fact(Explicit = true)]
    public void Two_hundred_matches_end_well_in_rough_weather()
    {
        // By then all that can break has been broken, and the app and the server have started anew a good many times.
        Play(50);
        var usage = new List<double> { Measurements.Usage().Megabytes };
        for (var match = 60; match <= 200; match += 10)
        {
            Play(match);
            usage.Add(Measurements.Usage().Megabytes);
            output.WriteLine($"After match {match}: {usage[^1]:0} MB");
        }

        // A machine whose picture is still on its way out takes some for a moment.
        Assert.InRange(usage.TakeLast(5).Min(), 0, usage[0] * 1.25);
    }

    /// <summary>Until so many entries have been paid and the last match is over.</summary>
    void Play(int matches)
    {
        // Little enough to be told to the cent.
        backEnd.Switch(new { players = new Dictionary<string, object> { [playerId] = new { cash = 90_000 } } });
        (nextLook, lastNews, withHisMatch) = (Clock.Now, Clock.Now, Clock.Now);
        Then(5, Strike);
        player.Until(() => (Paid() >= matches && player.IsInArena) || !Live(), $"{matches} matches", matches * 600);
        // The last one may have been left behind by a killed app.
        player.Until(() => next?.Do == Strike || !Live(), "all is back", 200);
        next = null;
        backEnd.Reset();
        player.Until(() => Open().Count == 0, $"all entries are settled; open: {string.Join(", ", Open())}", 200);
        Assert.Empty(SettledTwice());
        Assert.Empty(WonForNothing());
        player.Until(() => player.IsInArena || !Live(), "the arena is open", 200);
        var cash = MoneyFormatResolver.Format(backEnd.Server.Get<Wallet>().Funds(playerId, "cash"), ItemCodes.Cash, FormatRequestSource.TopHeader);
        player.Until(() => AutomaticPlayer.Cash == cash, $"the header says {cash}");
    }

    /// <summary>A moment of playing: the weather strikes, the player does what there is to do. Always true.</summary>
    bool Live()
    {
        if (Clock.Now < nextLook)
            return true;
        nextLook = Clock.Now + BetweenLooks;
        if (next is { } due && Clock.Now >= due.At)
        {
            next = null;
            due.Do();
            if (next is null)
                Then(Random.Shared.Next(5, 40), Strike);
        }

        if (!player.GoOn() && (player.Find("machine_grab") ?? player.Find("PLAY") ?? AutomaticPlayer.Booster ?? player.Find("arena_menu_tab_arena")) is { } button)
            TestInput.Tap(button);
        if (Clock.Now < calm || !player.IsInArena || !IsPlaying())
            withHisMatch = Clock.Now;
        Assert.True(Clock.Now - withHisMatch < LongestAlone, Report("His match goes on without him"));

        // A tap of which nothing comes is no progress. The clock is some only for who has no grabs left: he watches the others.
        var seen = player.GrabsLeft is 0 ? AutomaticPlayer.Read(withNumbers: true) : $"{player.Page} {player.GrabsLeft}";
        if (seen != lastSeen || Clock.Now < calm)
            (lastNews, lastSeen) = (Clock.Now, seen);
        if (Clock.Now - lastNews > LongestWait)
            throw new TimeoutException(Report($"No way on for {LongestWait} s"));
        return true;
    }

    string Report(string what) => $"{what} at {Clock.Now:0.0}.\nTo tap: {AutomaticPlayer.Choices}\nTo read: {player.Page}\nWeather:\n{string.Join('\n', happened.TakeLast(8))}\nLog:\n{string.Join('\n', player.Log.TakeLast(60).Select(line => line.Split('\n')[0]))}";

    void Strike() => Any(weather)();

    /// <summary>Until then nothing else strikes.</summary>
    void Then(double seconds, Action what) => next = (Clock.Now + seconds, what);

    /// <summary>As long as nothing gets through, nobody can get on.</summary>
    void CutLine(int seconds)
    {
        Do("cut-socket", seconds);
        calm = Clock.Now + seconds;
    }

    /// <summary>As in a lift: nobody says so, and the system delivers what it has kept when the line is back.</summary>
    void LosePackets(int seconds)
    {
        happened.Add($"{Clock.Now:0.0} all packets get lost for {seconds} s");
        backEnd.Server.Line.Cut();
        calm = Math.Max(calm, Clock.Now + seconds);
        Then(seconds - ShortestLoss, () =>
        {
            backEnd.Server.Clock.Speed = 1;
            foreach (var machine in machines)
                backEnd.Server.Get<MediaServer>().Interrupt(machine, Interruption.Packets, TimeSpan.FromSeconds(ShortestLoss));
            Then(ShortestLoss, () =>
            {
                backEnd.Server.Line.Restore();
                ListenForApp();
            });
        });
    }

    /// <summary>As from Wi-Fi to the mobile network: nobody says that the present connections are dead for good.</summary>
    void ChangeAddress()
    {
        happened.Add($"{Clock.Now:0.0} another address");
        backEnd.Server.Clock.Speed = 1;
        backEnd.Server.Line.ChangeAddress();
        ListenForApp();
    }

    /// <summary>The system tries again at a pace of its own: until something gets through, time passes as for a real player.</summary>
    void ListenForApp()
    {
        var since = backEnd.Server.Clock.GetUtcNow();
        // The server may refuse him for a while yet.
        calm = Math.Max(calm, Clock.Now) + LongestReturn;
        Listen();

        void Listen()
        {
            if (backEnd.Server.Get<Lines>().Of(playerId).Any(line => line.LastHeard > since))
            {
                backEnd.Server.Clock.Speed = AutomaticPlayer.Speed;
                calm = Clock.Now;
                return;
            }

            Assert.True(Clock.Now < calm, Report("There is a line, but the app has not found it"));
            Then(0, Listen);
        }
    }

    void LoseTokenService()
    {
        happened.Add($"{Clock.Now:0.0} the token service is away for 20 s");
        backEnd.Switch(new { faults = new[] { new { on = "POST /api/auth/refresh", status = 503 } } });
        backEnd.Do(new { @do = "revoke-tokens", player = playerId, which = "access" });
        CutLine(1);
        calm = Clock.Now + 20;
        Then(20, () => backEnd.Switch(new { faults = Array.Empty<object>() }));
    }

    /// <summary>The next match brings a level, and with it what there is to explain.</summary>
    void GrowUp()
    {
        happened.Add($"{Clock.Now:0.0} about to reach level 2");
        backEnd.Switch(new { players = new Dictionary<string, object> { [playerId] = new { level = 1, xp = 95, ftue = new { cash = "started", booster = "started" } } } });
    }

    void KillApp()
    {
        // A killed app says no farewell.
        Do("cut-socket", seconds: 1);
        happened.Add($"{Clock.Now:0.0} killed the app");
        player.StartApp();
        // Its clock begins anew.
        nextLook = lastNews = withHisMatch = calm = Clock.Now;
    }

    void KillServer()
    {
        happened.Add($"{Clock.Now:0.0} killed the server");
        backEnd.Stop();
        isServerAway = true;
        Then(Random.Shared.Next(10), () =>
        {
            backEnd.Start();
            isServerAway = false;
        });
    }

    void Do(string happening, int seconds = 0, string? how = null)
    {
        happened.Add($"{Clock.Now:0.0} {happening} {how} {seconds} s");
        backEnd.Do(new { @do = happening, player = playerId, seconds, how, machine = Any(machines) });
    }

    void Break(object fault)
    {
        happened.Add($"{Clock.Now:0.0} {fault}");
        backEnd.Switch(new { faults = new[] { fault } });
    }

    static T Any<T>(params T[] choice) => choice[Random.Shared.Next(choice.Length)];

    bool IsPlaying() => !isServerAway && BackEnd.Wait(backEnd.Server.Get<Arcade>().MatchesAsync).Length > 0;

    int Paid() => !isServerAway ? Stakes("1").Count : 0;

    List<string> Open() => Stakes("not exists (select 1 from played where played.player_id = stake.player_id and 'stake ' || match_id = stake.reason) and not exists (select 1 from ledger where player_id = stake.player_id and reason = 'refund ' || stake.reason)");

    List<string> SettledTwice() => Stakes("exists (select 1 from played where played.player_id = stake.player_id and 'stake ' || match_id = stake.reason) and exists (select 1 from ledger where player_id = stake.player_id and reason = 'refund ' || stake.reason)");

    /// <summary>Matches that he has won, but whose prize was never booked.</summary>
    List<string> WonForNothing() => backEnd.Server.Get<Database>().Query<string>(
        "select match_id from played where player_id = @playerId and rewards <> '[]' and not exists (select 1 from ledger where player_id = @playerId and reason = 'prize ' || match_id)", new { playerId });

    /// <summary>The player's entries of which this holds.</summary>
    List<string> Stakes(string condition) => backEnd.Server.Get<Database>().Query<string>(
        $"select distinct reason from ledger stake where player_id = @playerId and reason like 'stake m-%' and reason not like 'stake % %' and {condition}", new { playerId });
}
