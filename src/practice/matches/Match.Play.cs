using Practice.Machines;

namespace Practice.Matches;

/// <summary>What players do in a match.</summary>
public sealed partial class Match
{
    static readonly TimeSpan BetweenReminders = TimeSpan.FromSeconds(3);
    static readonly TimeSpan MoreTime = TimeSpan.FromSeconds(10);
    const double SecondsLostToBooster = 5;

    /// <summary>Opens a grab. Comes right after the player's confirmation, often before the match has started.</summary>
    public MachineAnswer StartGrab(PlayerSeat seat)
    {
        if (seat.Grabs == 0)
        {
            SendException(seat.Id, 1806, "No grabs left");
            return MachineAnswer.Refused("No grabs left");
        }

        if (seat.Machine is null || stage is Stage.TimeUp or Stage.Over)
            return MachineAnswer.Refused("The match is over");
        return seat.Machine.StartGrab() ? MachineAnswer.Fine : MachineAnswer.Refused("The claw is busy");
    }

    public MachineAnswer Control(PlayerSeat seat, string key)
    {
        if (key == "stop")
        {
            seat.Machine?.Stop();
            return MachineAnswer.Fine;
        }

        if (seat.Machine is null || stage is Stage.TimeUp or Stage.Over)
            return MachineAnswer.Refused("The match is over");
        var isHeard = key switch
        {
            "left" => seat.Machine.Press(Direction.Left),
            "right" => seat.Machine.Press(Direction.Right),
            "forward" => seat.Machine.Press(Direction.Forward),
            "back" => seat.Machine.Press(Direction.Back),
            "catch" => seat.IsDropping |= seat.Machine.Catch(),
            _ => false,
        };
        return isHeard ? MachineAnswer.Fine : MachineAnswer.Refused(seat.Machine.IsDropping ? "The claw is busy" : "No grab is open");
    }

    /// <summary>Answers with the player's record, changed or not.</summary>
    public object UseBooster(PlayerSeat seat, string code)
    {
        if (!boosters.Exists(code))
        {
            SendException(seat.Id, 1809, "There is no such booster");
        }
        else if (code == Boosters.DoubleGrab && seat.CountsDouble)
        {
            SendException(seat.Id, 1811, "This booster is active already");
        }
        else if (stage != Stage.Running || !boosters.Use(seat, Id, code))
        {
            SendException(seat.Id, 1808, "This booster cannot be used now");
        }
        else
        {
            Apply(seat, code);
        }

        return Participant(seat);
    }

    /// <summary>Before the match is charged a player may go as if he had never come; later he leaves his stake behind.</summary>
    public void Leave(PlayerSeat seat)
    {
        if (IsGathering)
        {
            Release(seat);
            TellQueue("queue:update");
            return;
        }

        seat.LeftAt = clock.GetUtcNow();
        FreeMachine(seat);
        if (stage is Stage.Running or Stage.TimeUp)
            Tell("match:update", Table());
    }

    /// <summary>
    /// The app that comes back starts nothing by itself, and may need a while before it listens: it hears again who is there,
    /// gets its machine and the question until it answers, or, in a running match, finds its grab open.
    /// </summary>
    public void Return(PlayerSeat seat)
    {
        var returns = ++seat.Returns;
        if (stage == Stage.Running)
        {
            seat.IsConfirmed = true;
            if (seat.Grabs > 0)
                seat.Machine?.StartGrab();
        }
        else if (stage is Stage.Gathering or Stage.Preparing)
        {
            seat.IsConfirmed = false;
            loop.Post(RemindAsync);
        }

        async Task RemindAsync()
        {
            while (!seat.IsConfirmed && !seat.HasLeft && seat.Returns == returns && stage < Stage.TimeUp)
            {
                if (seat.Machine is not null)
                    ShowMachine(seat);
                else if (IsGathering)
                    TellQueue(seat, "queue:update");
                await PauseAsync(BetweenReminders.TotalSeconds);
            }
        }
    }

    /// <summary>All that an app needs to take up the match again. Without a stream it opens the lobby, with one the machine.</summary>
    public object Snapshot(PlayerSeat seat) => new
    {
        MatchId = Id,
        GameConfigId = game.Id,
        EndsAt = stage is Stage.Running or Stage.TimeUp ? endsAt.ToUnixTimeMilliseconds() : (long?)null,
        Stream = stage is Stage.Running or Stage.TimeUp && seat.Machine is not null ? streams.Of(seat.Machine) : null,
        Opponents = seats.Where(other => other != seat).Select(other => other.Shown).ToArray(),
        Participants = seats.Select(Participant).ToArray(),
        Reward = new { CurrencyType = game.Currency, CurrentValue = game.Reward },
    };

    /// <summary>Takes a player out of the match, tells him why, and gives him his stake back.</summary>
    public void Abort(PlayerSeat seat, string name, object value)
    {
        Release(seat);
        Dismissed?.Invoke(seat, name, value);
    }

    /// <summary>A tester ends the match, with this player in this place.</summary>
    public void EndNow(PlayerSeat seat, int position)
    {
        var order = seats.Where(other => other != seat).OrderByDescending(other => other.Score).ToList();
        order.Insert(Math.Clamp(position, 1, seats.Count) - 1, seat);
        for (var i = 0; i < order.Count; i++)
            order[i].Score = 2 * (order.Count - i);
        endsAt = clock.GetUtcNow();
    }

    /// <summary>A tester lets an opponent use a booster.</summary>
    public void UseOpponentsBooster(PlayerSeat against, string code)
    {
        if (seats.Find(seat => seat != against) is { } opponent)
            Apply(opponent, code);
    }

    void Apply(Seat seat, string code)
    {
        switch (code)
        {
            case Boosters.ExtraGrab:
                seat.Grabs++;
                (seat as PlayerSeat)?.Machine?.StartGrab();
                break;
            case Boosters.DoubleGrab when seat is PlayerSeat player:
                player.CountsDouble = true;
                break;
            case Boosters.TimeOff:
                endsAt += MoreTime;
                break;
            case Boosters.Freeze or Boosters.InkSplash:
                // The apps of real players hold them up.
                foreach (var hit in seats.OfType<SimulatedSeat>().Where(other => other != seat))
                    hit.SecondsHeldUp += SecondsLostToBooster;
                break;
        }

        Tell("booster:applied", new { MatchId = Id, PlayerId = seat.Id, code });
        Tell("match:update", Table());
    }

    /// <summary>A ball counts as soon as it falls, while the claw is still on its way back.</summary>
    void CountFallen(PlayerSeat seat)
    {
        if (seat.IsDropping && luck.IsLeftToMachine && seat.Machine?.Caught is { } ball && Count(seat, ball))
            Tell("match:update", Table());
    }

    /// <summary>Only the best ball of a drop counts. False when it has counted already.</summary>
    bool Count(PlayerSeat seat, BallColor? ball)
    {
        var points = ball is null ? 0 : Luck.Points(ball.Value) * (seat.CountsDouble ? 2 : 1);
        if (points <= seat.Counted)
            return false;
        seat.Score += points - seat.Counted;
        seat.Counted = points;
        return true;
    }

    async Task EndGrabAsync(PlayerSeat seat, BallColor? caught)
    {
        var ball = luck.Decide(caught);
        Count(seat, ball);
        (seat.Counted, seat.CountsDouble) = (0, false);
        seat.Grabs--;
        seat.IsDropping = false;

        // A fast player may have grabbed before the others were ready.
        await UntilAsync(() => stage > Stage.Preparing, Patience);
        if (stage == Stage.Over || seat.HasLeft)
            return;
        Tell("match:update", Table());
        lines.Send(seat.Id, "round-end", new { MatchId = Id, IsWin = ball is not null, Color = ball, View = Participant(seat) });
    }

    async Task PlayAloneAsync(SimulatedSeat seat)
    {
        var boosterAt = endsAt.AddSeconds(15 - game.Seconds);
        var booster = seat.Opponent.Booster;
        while (seat.Grabs > 0)
        {
            await PauseAsync(8 + 6 * Random.Shared.NextDouble());
            while (seat.SecondsHeldUp > 0)
            {
                var more = seat.SecondsHeldUp;
                seat.SecondsHeldUp = 0;
                await PauseAsync(more);
            }

            if (stage != Stage.Running)
                return;
            seat.Grab(luck);
            Tell("match:update", Table());
            if (booster is not null && clock.GetUtcNow() >= boosterAt)
            {
                Apply(seat, booster);
                booster = null;
            }
        }
    }

    void SendException(string playerId, int code, string message) => lines.SendException(playerId, "business:exception", code, message);
}
