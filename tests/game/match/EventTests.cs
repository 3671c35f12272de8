/*
 * Feeds small payloads and hand-made values to the match models and checks what the rest of the
 * game gets to read from them. Three tests turn JSON or a record into a model and look at its
 * defaults for absent, null and unknown parts. The last one builds a roster from a queue and gives
 * it to a lobby controller, then counts the changes that it announces.
 */
using Newtonsoft.Json;
using Xunit;

namespace Game.Tests.Match;

public class EventTests
{
    [Fact]
    public void Boosters_that_this_version_does_not_know_cost_nobody_the_others()
    {
        var match = new LobbyMetaDataModel(Read<LobbyMetaDataDto>("""
            {"matchId": "m", "endsAt": 1893456060000, "participants": [{"playerId": "p", "score": 9, "grabsRemaining": 4, "boosters": [
              {"code": "freeze", "status": "unlocked", "totalLeftInGame": 2}, {"code": "LASER"}, null, {"code": "INK_SPLASH", "status": "Unlocked"}]}, null]}
            """));
        // The null participant counts as one of the two; only inside the booster list are entries
        // left out.
        Assert.Equal((1893456060000, 2), (match.EndsAt, match.Participants.Count));
        // LASER and the null are gone and "freeze" is upper-cased. Only "unlocked" in lower case
        // opens a booster here: "Unlocked" leaves INK_SPLASH locked, and its missing total reads
        // as 0.
        Assert.Equal([("FREEZE", false, 2), ("INK_SPLASH", true, 0)],
            match.Participants[0].Boosters.Select(booster => (booster.Code!, booster.IsLocked, booster.TotalLeftInGame)));
        Assert.Empty(new LobbyMetaDataModel(Read<LobbyMetaDataDto>("null")).Participants);
    }

    [Theory]
    [InlineData("""{"stream": {"type": "WHEP", "url": "http://x", "rtsp": "rtsp://x", "metadata": {"appName": "live", "name": "m1"}}}""", MachineStreamType.Whep, "m1", "rtsp://x")]
    [InlineData("""{"stream": {"type": "new"}}""", MachineStreamType.WebRtc, null, null)]
    [InlineData("{}", MachineStreamType.WebRtc, null, null)]
    public void A_machine_is_found_by_what_is_said_of_its_stream(string payload, MachineStreamType type, string? name, string? rtsp)
    {
        // Stream is there even for "{}", so it is read without a null check; an unknown or missing
        // type becomes WebRtc.
        var stream = new QueueMachinesAssignedModel(Read<QueueMachinesAssignedDto>(payload)).Stream;
        Assert.Equal((type, name, rtsp), (stream.Type, stream.Name, stream.RtspUrl));
    }

    [Theory]
    [InlineData("gems", "GEMS", "12")]
    // Nothing is promised in dollars that are none.
    [InlineData("shells", "shells", "12")]
    [InlineData(null, "", "12")]
    public void A_match_can_be_gone_back_to_whatever_it_is_played_for(string? currency, string code, string amount)
    {
        var match = new ActiveMatchModel(new("RECONNECT_REQUIRED", new("m", "game", null, null, [], [], new(currency, 1200))));
        // A known currency is upper-cased, an unknown one keeps its spelling and null becomes
        // empty; 1200 is shown as 12 each time.
        Assert.Equal((true, code), (match.Valid, match.Reward!.CurrencyCode));
        Assert.Equal(amount, MoneyFormatResolver.Format(match.Reward.CurrentValue, match.Reward.CurrencyCode, FormatRequestSource.MachineView));
    }

    [Fact]
    public void The_lobby_tells_only_real_changes_and_lists_nobody_twice()
    {
        var queue = new QueueStateModel(Read<QueueStateDto>("""{"players": [{"id": "b", "nickname": "Bo"}, {"id": "me"}, {"id": "b"}, {"id": "c", "stats": {"level": 3}}]}"""));
        var me = new PlayerModel();
        me.SetProfileModel(new ProfileModel { PlayerId = "me" });
        var lobby = new LobbyController();
        lobby.CreateNewLobby(0, new LobbyRosterBuilder(null!).BuildRoster(me, 5, queue.Players), new());
        // The player himself comes first with his 5 moves, and the second "b" is dropped.
        Assert.Equal([("me", 5, 0), ("b", 0, 0), ("c", 0, 3)],
            lobby.GetSnapshot().Players.Select(player => (player.PlayerModel.PlayerId!, player.CurrentMoves, player.PlayerModel.Level)));

        var changes = 0;
        lobby.OnChanged += _ => changes++;
        lobby.ApplyParticipants([Score("c", 4), Score("stranger", 9)]);
        lobby.ApplyParticipants([Score("c", 4)]);
        lobby.ApplyParticipants(null);
        // Only the first call counts: the second repeats c's 4 and the third brings null. The
        // stranger's 9 is no highest score, as he has no seat.
        Assert.Equal((1, 4), (changes, lobby.GetCurrentHighestScore()));
        // The score decides the order: c has 4 and stands before b, though the roster has b first.
        Assert.Equal(["c", "b"], lobby.GetOpponents("me"));

        static ParticipantMetadataModel Score(string player, int score) => new(new(player, score, 2, [], false));
    }

    static T? Read<T>(string json) => JsonConvert.DeserializeObject<T>(json);
}
