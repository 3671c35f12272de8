using Practice.Control;
using Practice.Games;
using Practice.Machines;
using Practice.Sockets;

namespace Practice.Matches;

/// <summary>One match from its first player to its result. Runs on the <see cref="MatchLoop"/> only.</summary>
public sealed partial class Match(
    Game game, MatchLoop loop, Lines lines, Stakes stakes, Boosters boosters, Opponents opponents, MachineHall hall, Streams streams,
    SwitchBoard switches, Luck luck, TimeProvider clock)
{
    const int MostSeats = 3;
    static readonly TimeSpan Settling = TimeSpan.FromSeconds(1);
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    static readonly TimeSpan LongestAbsence = TimeSpan.FromSeconds(10);
    static readonly TimeSpan LongestDrop = TimeSpan.FromSeconds(20);
    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(5);

    enum Stage { Gathering, Preparing, Running, TimeUp, Over }

    readonly List<Seat> seats = [];
    Stage stage;
    DateTimeOffset endsAt;

    public string Id { get; } = $"m-{Guid.NewGuid():N}";
    public Game Game => game;
    public bool IsGathering => stage == Stage.Gathering;
    public bool HasPlace => IsGathering && seats.Count < Places;

    /// <summary>A player and the result that he is to be told.</summary>
    public event Action<PlayerSeat, object>? Ended;

    /// <summary>A player who is out before the end, through no fault of his own, and the word that tells him so.</summary>
    public event Action<PlayerSeat, string, object>? Dismissed;

    IEnumerable<PlayerSeat> Players => seats.OfType<PlayerSeat>().Where(seat => !seat.HasLeft);
    bool AllAreThere => Players.All(seat => lines.IsThere(seat.Id));
    int Places => switches.Current.Opponents == 0 ? 2 : Math.Min(MostSeats, 1 + switches.Current.Opponents);

    public async Task RunAsync()
    {
        try
        {
            do
            {
                await GatherAsync();
                await MissAbsentAsync();
            }
            while (Players.Any() && (seats.Count < Places || !AllAreThere));

            if (!Players.Any())
                return;
            stage = Stage.Preparing;
            ChargeAll();
            foreach (var seat in Players.ToList())
                loop.Post(() => MissAsync(seat));
            await PauseAsync(0.5);
            await Task.WhenAll(Players.ToList().Select(TakeMachineAsync));
            await UntilAsync(() => Players.All(seat => seat.IsConfirmed), Patience);
            Start();
            await PlayAsync();
            await FinishAsync();
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            CallOff("The match had to be stopped.");
            throw;
        }
        finally
        {
            stage = Stage.Over;
            await PauseAsync(Farewell.TotalSeconds);
            foreach (var seat in seats.OfType<PlayerSeat>())
                FreeMachine(seat);
        }
    }

    public void Join(PlayerSeat seat)
    {
        seat.Grabs = game.Grabs;
        seats.Add(seat);
        TellQueue("queue:update");
    }

    /// <summary>Until everybody has a seat, the empty ones are taken one after the other. Real players come first.</summary>
    async Task GatherAsync()
    {
        while (Players.Any() && (seats.Count < Places || await UntilAsync(() => seats.Count < Places, Settling)))
        {
            var before = seats.Count;
            var span = switches.Current.JoinSeconds;
            var wait = TimeSpan.FromSeconds(span[0] + Random.Shared.NextDouble() * (span[^1] - span[0]));
            if (!await UntilAsync(() => seats.Count != before, wait) && switches.Current.Opponents > 0)
            {
                seats.Add(opponents.Seat(seats, game.Grabs));
                TellQueue("queue:update");
            }
        }
    }

    /// <summary>Nobody pays who cannot play: whoever has lost his connection gets a while to come back, then his seat is free.</summary>
    async Task MissAbsentAsync()
    {
        if (AllAreThere)
            return;
        await UntilAsync(() => AllAreThere, LongestAbsence);
        foreach (var seat in Players.Where(seat => !lines.IsThere(seat.Id)).ToList())
            Dismiss(seat, "The connection was lost.");
        TellQueue("queue:update");
        // An app that comes back may have to say first that its player has left.
        await PauseAsync(Settling.TotalSeconds);
    }

    /// <summary>Nor do the others wait any longer for one who has paid: he gets his stake back, and they begin without him.</summary>
    async Task MissAsync(PlayerSeat seat)
    {
        while (stage == Stage.Preparing && !seat.HasLeft)
        {
            if (await UntilAsync(() => seat.IsConfirmed || lines.IsThere(seat.Id) || seat.HasLeft || stage != Stage.Preparing, LongestAbsence))
                await PauseAsync(0.1);
            else
                Dismiss(seat, "The connection was lost.");
        }
    }

    /// <summary>The money goes first: the app reads its balance again as soon as it hears that the match is on.</summary>
    void ChargeAll()
    {
        foreach (var seat in Players.ToList().Where(seat => !stakes.Charge(seat.Id, Id, game)))
            Dismiss(seat, "There is not enough left for this game.");
        TellQueue("queue:ready");
        foreach (var seat in Players)
            lines.Ask(seat.Id, "queue:confirm", () => { });
    }

    async Task TakeMachineAsync(PlayerSeat seat)
    {
        if (!TryTakeMachine(seat))
        {
            lines.Send(seat.Id, "queue:machines:waiting", new
            {
                seat.QueueId,
                PlayerIds = Players.Where(player => player.Machine is null).Select(player => player.Id),
            });
            if (!await UntilAsync(() => seat.HasLeft || TryTakeMachine(seat), Patience))
            {
                Dismiss(seat, "No machine is free.");
                return;
            }
        }

        ShowMachine(seat);
    }

    bool TryTakeMachine(PlayerSeat seat)
    {
        seat.Machine = hall.Machines.Take(switches.Current.Machines).FirstOrDefault(machine => machine.TryTake(seat.IsBeginner));
        if (seat.Machine is null)
            return false;
        seat.GrabEnded = ball => loop.Post(() => EndGrabAsync(seat, ball));
        seat.Machine.GrabEnded += seat.GrabEnded;
        return true;
    }

    /// <summary>The answer comes when the player has seen the prize; the match waits for it, but not for ever.</summary>
    void ShowMachine(PlayerSeat seat)
    {
        if (seat.HasLeft)
            return;
        var returns = seat.Returns;
        lines.Send(seat.Id, "queue:machines:assigned", new { seat.QueueId, Stream = streams.Of(seat.Machine!) });
        lines.Ask(seat.Id, "match:confirm:ready", () => loop.Post(() =>
        {
            if (seat.IsConfirmed || seat.Returns != returns)
                return;
            seat.IsConfirmed = true;
            if (stage == Stage.Running)
                lines.Send(seat.Id, "match:update", Table());
        }), new { seat.QueueId });
    }

    void Start()
    {
        stage = Stage.Running;
        endsAt = clock.GetUtcNow().AddSeconds(game.Seconds);
        Tell("match:started", Table());
    }

    async Task PlayAsync()
    {
        var simulated = seats.OfType<SimulatedSeat>().ToList();
        foreach (var seat in simulated)
            loop.Post(() => PlayAloneAsync(seat));

        while (clock.GetUtcNow() < endsAt && Players.Any(CanGoOn))
        {
            await PauseAsync(0.1);
            foreach (var seat in Players)
                CountFallen(seat);
        }

        if (clock.GetUtcNow() >= endsAt)
        {
            stage = Stage.TimeUp;
            Tell("match:times:up", new { MatchId = Id });
            foreach (var seat in Players)
                seat.Machine?.Stop();
        }
        else
        {
            // Nobody should have to watch opponents who are not there.
            stage = Stage.TimeUp;
            await PauseAsync(1);
            foreach (var seat in simulated)
            {
                while (seat.Grabs > 0)
                    seat.Grab(luck);
            }

            Tell("match:update", Table());
        }
    }

    /// <summary>Who has no grab left can still get another one, or hold up those who have.</summary>
    bool CanGoOn(PlayerSeat seat) => seat.Grabs > 0 || boosters.Of(seat).Any(booster =>
        booster.Available && (booster.Code == Boosters.ExtraGrab || seats.Exists(one => one is { HasLeft: false, Grabs: > 0 })));

    async Task FinishAsync()
    {
        await PauseAsync(1);
        await UntilAsync(() => !Players.Any(seat => seat.IsDropping), LongestDrop);
        stage = Stage.Over;

        var results = Results();
        var progressions = stakes.Close([.. results.Where(result => seats.Single(seat => seat.Id == result.PlayerId) is PlayerSeat)]);
        foreach (var seat in Players)
        {
            var news = new
            {
                MatchId = Id,
                Participants = results.Select(result => new
                {
                    result.PlayerId,
                    seats.Single(one => one.Id == result.PlayerId).Score,
                    result.Position,
                    Prizes = Json.Read<Prize[]>(result.Rewards),
                    result.Xp,
                }).ToArray(),
                LevelProgression = progressions.GetValueOrDefault(seat.Id),
            };
            Ended?.Invoke(seat, news);
        }
    }

    /// <summary>Equal scores share a place, and the winners their prize.</summary>
    List<History.Played> Results()
    {
        var now = clock.GetUtcNow().ToUnixTimeMilliseconds();
        var positions = seats.ToDictionary(
            seat => seat.Id, seat => 1 + seats.Count(other => (!other.HasLeft, other.Score).CompareTo((!seat.HasLeft, seat.Score)) > 0));
        var winners = seats.Count(seat => positions[seat.Id] == 1 && !seat.HasLeft);
        return
        [
            .. from seat in seats
               let position = positions[seat.Id]
               orderby position
               select new History.Played
               {
                   MatchId = Id,
                   PlayerId = seat.Id,
                   GameId = game.Id,
                   Position = position,
                   PlayerCount = seats.Count,
                   Xp = seat.HasLeft ? 0 : game.Xp,
                   Rewards = position == 1 && !seat.HasLeft ? Json.Write(new[] { game.Prize with { Quantity = game.Reward / winners } }) : "[]",
                   LeftAt = seat.LeftAt?.ToUnixTimeMilliseconds(),
                   PlayedAt = now,
               },
        ];
    }

    /// <summary>Out of the match through no fault of the player: he gets his stake back.</summary>
    void Dismiss(PlayerSeat seat, string reason) => Abort(seat, "queue:aborted", new { seat.QueueId, reason });

    /// <summary>Nobody can play on: all get their stakes back.</summary>
    public void CallOff(string reason)
    {
        foreach (var seat in Players.ToList())
            Dismiss(seat, reason);
    }

    void Release(PlayerSeat seat)
    {
        seat.LeftAt = clock.GetUtcNow();
        stakes.Refund(seat.Id, Id);
        seats.Remove(seat);
        FreeMachine(seat);
    }

    static void FreeMachine(PlayerSeat seat)
    {
        if (seat.Machine is null)
            return;
        seat.Machine.GrabEnded -= seat.GrabEnded;
        seat.Machine.Release();
        seat.Machine = null;
    }

    object Table() => new { MatchId = Id, Participants = seats.Select(Participant), EndsAt = endsAt.ToUnixTimeMilliseconds() };

    object Participant(Seat seat) => new
    {
        PlayerId = seat.Id,
        seat.Score,
        GrabsRemaining = seat.Grabs,
        Left = seat.HasLeft,
        Boosters = boosters.Of(seat),
    };

    void Tell(string name, object value)
    {
        foreach (var seat in Players)
            lines.Send(seat.Id, name, value);
    }

    void TellQueue(string name)
    {
        foreach (var seat in Players)
            TellQueue(seat, name);
    }

    void TellQueue(PlayerSeat seat, string name) => lines.Send(seat.Id, name, new { seat.QueueId, Players = seats.Select(one => one.Shown) });

    Task PauseAsync(double seconds) => loop.PauseAsync(seconds);

    /// <summary>False when it has not come true in time.</summary>
    async Task<bool> UntilAsync(Func<bool> isTrue, TimeSpan limit)
    {
        var end = clock.GetUtcNow() + limit;
        while (!isTrue())
        {
            if (clock.GetUtcNow() >= end)
                return false;
            await PauseAsync(0.1);
        }

        return true;
    }
}
