using System.Text.Json;
using Practice.Games;
using Practice.Items;
using Practice.Levels;
using Practice.Offers;
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;
using Practice.Sockets;

namespace Practice.Matches;

/// <summary>Brings players and matches together: entries, places in a queue, and the way back after a lost connection.</summary>
public sealed class Arcade(
    IServiceProvider services, MatchLoop loop, Lines lines, Wallet wallet, History history, ItemCatalogue items,
    OfferBook offers, PictureFiles pictures, TimeProvider clock)
{
    static readonly TimeSpan EntryLife = TimeSpan.FromSeconds(60);
    static readonly TimeSpan ResultLife = TimeSpan.FromDays(7);

    readonly Dictionary<string, Entry> entries = [];
    readonly Dictionary<string, (Match Match, PlayerSeat Seat)> places = [];

    // How their last matches ended, for those who have not heard it yet.
    readonly Dictionary<string, Result> results = [];

    sealed record Entry(string QueueId, Player Player, Game Game, DateTimeOffset Until);

    sealed record Result(string Name, object News, DateTimeOffset Until);

    /// <summary>Holds a place in the queue of a game. The same entry again is the same place; any other match is left for it.</summary>
    public Task<string> EnterAsync(Player player, Game game) => loop.Run(() =>
    {
        if (FindEntry(player.Id) is { } earlier && earlier.Game == game)
            return earlier.QueueId;
        if (wallet.Funds(player.Id, game.Currency) < game.Cost)
            throw new Refusal(game.Currency == "gems" ? 1101 : 1102, "There is not enough for this game");

        if (places.TryGetValue(player.Id, out var left))
            lines.Send(player.Id, "queue:aborted", new { left.Seat.QueueId, Reason = "This player has entered another game.", PlaysElsewhere = true });
        LeaveMatch(player.Id);
        var entry = entries[player.Id] = new Entry($"q-{Guid.NewGuid():N}", player, game, clock.GetUtcNow() + EntryLife);
        return entry.QueueId;
    });

    /// <summary>Every new connection first hears how its player's last match ended, if he has not, and where he stands now.</summary>
    public void Welcome(Player player, PlayerSocket socket) => loop.Post(() =>
    {
        if (results.TryGetValue(player.Id, out var result))
        {
            socket.Send(result.Name, result.News);
            ForgetOnceHeard(player.Id, socket);
        }

        // An app that comes back does not join again, so its entry counts as joined.
        if (FindEntry(player.Id) is { } entry)
            Join(entry);
        if (!places.TryGetValue(player.Id, out var place))
        {
            socket.Send("match:state", new { Status = "IDLE" });
            return;
        }

        place.Seat.Line = socket;
        socket.Send("match:state", new { Status = "RECONNECT_REQUIRED", Match = place.Match.Snapshot(place.Seat) });
        place.Match.Return(place.Seat);
    });

    /// <summary>Nobody steers a claw over a line that is gone.</summary>
    public void LoseSight(string playerId) => loop.Post(() =>
    {
        if (!lines.IsThere(playerId) && places.TryGetValue(playerId, out var place))
            place.Seat.Machine?.Stop();
    });

    public Task<object> AnswerAsync(Player player, PlayerSocket socket, string name, JsonElement argument) => loop.Run<object>(() =>
    {
        switch (name)
        {
            case "queue:join":
                if (FindEntry(player.Id) is { } entry && entry.QueueId == Text(argument, "queueId"))
                {
                    Join(entry).Line = socket;
                }
                else if (!places.TryGetValue(player.Id, out var joined) || joined.Seat.QueueId != Text(argument, "queueId"))
                {
                    lines.Send(player.Id, "queue:aborted", new { Reason = "This place is no longer held." });
                    return MachineAnswer.Refused("This place is no longer held");
                }

                return MachineAnswer.Fine;
            case "queue:leave":
                // The word may come late, when the player has entered another game.
                var left = Text(argument, "queueId");
                if (FindEntry(player.Id)?.QueueId == left)
                    entries.Remove(player.Id);
                if (!places.TryGetValue(player.Id, out var waiting) || waiting.Seat.QueueId != left)
                    return MachineAnswer.Fine;
                if (!waiting.Match.IsGathering)
                    return MachineAnswer.Refused("This match is paid");
                LeaveMatch(player.Id);
                return MachineAnswer.Fine;
            case "match:leave":
                LeaveMatch(player.Id);
                return MachineAnswer.Fine;
            case "latency:ping":
                return MachineAnswer.Fine;
        }

        if (!places.TryGetValue(player.Id, out var place))
            return MachineAnswer.Refused("There is no match");
        place.Seat.Line = socket;
        return name switch
        {
            "machine:start" => place.Match.StartGrab(place.Seat),
            "machine:control" => place.Match.Control(place.Seat, Text(Part(argument, "payload"), "controlKey")),
            "booster:use" => place.Match.UseBooster(place.Seat, Text(argument, "code")),
            _ => MachineAnswer.Refused("Unknown event"),
        };
    });

    /// <summary>Does something to the match that a player is in, if he is in one.</summary>
    public void With(string playerId, Action<Match, PlayerSeat> change) => loop.Post(() =>
    {
        if (places.TryGetValue(playerId, out var place))
            change(place.Match, place.Seat);
    });

    /// <summary>No match goes on, and no entry holds a place any more.</summary>
    public void CallOffAll(string reason) => loop.Post(() =>
    {
        entries.Clear();
        foreach (var match in places.Values.Select(place => place.Match).Distinct().ToList())
            match.CallOff(reason);
    });

    public Task<object[]> MatchesAsync() => loop.Run<object[]>(() =>
        [.. places.Values.GroupBy(place => place.Match).Select(match => match.Key.Snapshot(match.First().Seat))]);

    PlayerSeat Join(Entry entry)
    {
        entries.Remove(entry.Player.Id);
        var match = places.Values.Select(place => place.Match).FirstOrDefault(match => match.Game == entry.Game && match.HasPlace) ?? Open(entry.Game);
        var seat = new PlayerSeat(entry.Player, entry.QueueId, Shown(entry.Player), history.RecordOf(entry.Player.Id).Games);
        places[entry.Player.Id] = (match, seat);
        match.Join(seat);
        return seat;
    }

    Match Open(Game game)
    {
        var match = ActivatorUtilities.CreateInstance<Match>(services, game);
        match.Ended += (seat, news) =>
        {
            TellEnd(seat, "match:ended", news, isPaid: true);
            if (offers.Thanks(seat.Id) is { } thanks)
                lines.Send(seat.Id, "claimableOfferAvailable", new { Offers = new[] { thanks.Shown(pictures) } });
        };
        match.Dismissed += (seat, name, news) => TellEnd(seat, name, news, isPaid: !match.IsGathering);
        loop.Post(match.RunAsync);
        return match;
    }

    /// <summary>The line may be dead without anybody having noticed, so whoever has paid hears it again until he has surely heard it.</summary>
    void TellEnd(PlayerSeat seat, string name, object news, bool isPaid)
    {
        places.Remove(seat.Id);
        var isSent = lines.Send(seat.Id, name, news);
        if (!isPaid)
            return;
        var now = clock.GetUtcNow();
        foreach (var old in results.Where(result => result.Value.Until <= now).Select(result => result.Key).ToList())
            results.Remove(old);
        results[seat.Id] = new(name, news, now + ResultLife);
        // What another device has heard is no news where he plays.
        if (isSent && seat.Line is { } line)
            ForgetOnceHeard(seat.Id, line);
    }

    void ForgetOnceHeard(string playerId, PlayerSocket line)
    {
        var result = results[playerId];
        line.Ping(() => loop.Post(() =>
        {
            if (results.GetValueOrDefault(playerId) == result)
                results.Remove(playerId);
        }));
    }

    void LeaveMatch(string playerId)
    {
        entries.Remove(playerId);
        results.Remove(playerId);
        if (places.Remove(playerId, out var place))
            place.Match.Leave(place.Seat);
    }

    Entry? FindEntry(string playerId) =>
        entries.TryGetValue(playerId, out var entry) && entry.Until > clock.GetUtcNow() ? entry : null;

    object Shown(Player player)
    {
        var record = history.RecordOf(player.Id);
        return new
        {
            player.Id,
            player.Nickname,
            Cosmetics = items.Cosmetics(player.Avatar, player.Border),
            Stats = new { record.Wins, record.Games, Ratio = record.Rate, Level = Level.At(player.Xp).Number },
        };
    }

    static string Text(JsonElement value, string name) => Part(value, name).ToString();

    static JsonElement Part(JsonElement value, string name) =>
        value.ValueKind == JsonValueKind.Object && value.TryGetProperty(name, out var part) ? part : default;
}
