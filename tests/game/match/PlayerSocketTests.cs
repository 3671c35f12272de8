/*
 * Exercises the player's socket service against the practice server: reconnecting, token renewal,
 * logging of messages, acknowledgements in both directions and sign-out. The constructor records
 * connection events and "match:state" payloads in one list, signs in and waits for two entries, so
 * a test starts with a live line and counts on from two. Tests then provoke the server with Do and
 * Switch, or write to the line through Lines, and let frames run with Until or Pass until the
 * list, the log or a returned task shows the outcome.
 */
using Autofac;
using Practice.Sockets;
using Xunit;

namespace Game.Tests.Match;

public sealed class PlayerSocketTests : OnlineTest
{
    readonly IPlayerSocketService socket;
    readonly List<string> heard = [];

    public PlayerSocketTests()
    {
        socket = Services.Resolve<IPlayerSocketService>();
        socket.Connected += () => heard.Add("connected");
        socket.Disconnected += () => heard.Add("disconnected");
        // Registered ahead of the recording handler, so if a throw stopped the dispatch, the
        // payload would not reach the list and the wait below would run out.
        socket.On("match:state", _ => throw new InvalidOperationException("a broken handler"));
        socket.On("match:state", payload => heard.Add(payload!));
        Mediator.Raise(new UserLoggedIn());
        Until(() => heard.Count == 2);
    }

    [Theory]
    [InlineData("cut-socket", 0)]
    [InlineData("cut-socket", 2)]
    [InlineData("end-socket", 0)]
    public void A_lost_connection_comes_back_and_everybody_hears_on(string loss, int seconds)
    {
        Do(loss, seconds);
        // Two entries from the constructor, then the loss, the new connection and the state that
        // is sent again.
        Until(() => heard.Count == 5, 8);
        Assert.Equal(["connected", """{"status":"IDLE"}""", "disconnected", "connected", """{"status":"IDLE"}"""], heard);
    }

    [Fact]
    public void A_line_that_the_app_renews_by_itself_is_lost_only_when_the_next_one_does_not_come()
    {
        socket.Reconnect();
        // A renewed line adds "connected" and the state, which makes four, but no "disconnected"
        // in between.
        Until(() => heard.Count == 4, 8);
        Assert.DoesNotContain("disconnected", heard);

        Switch(new { faults = new[] { new { on = "POST /api/auth/refresh", times = 0, status = 503 } } });
        // With the access token revoked and its renewal answered by 503, the line that should
        // follow cannot come up, and only now is the loss told.
        Do("revoke-tokens", which: "access");
        socket.Reconnect();
        Until(() => heard.Contains("disconnected"), 8);
        Switch(new { faults = Array.Empty<object>() });
        Until(() => socket.IsConnected, 8);
    }

    [Fact]
    public void A_token_service_that_is_away_for_a_while_costs_nobody_his_connection()
    {
        Switch(new { faults = new[] { new { on = "POST /api/auth/refresh", times = 0, status = 503 } } });
        Do("revoke-tokens", which: "access");
        Do("cut-socket");
        // Half a minute of failed renewals must not make the service give up: once the faults are
        // cleared it has to connect without another sign-in.
        Pass(30);
        Assert.False(socket.IsConnected);
        Switch(new { faults = Array.Empty<object>() });
        Until(() => socket.IsConnected, 8);
    }

    [Fact]
    public void A_long_message_is_logged_in_short_and_one_that_is_too_large_costs_the_line()
    {
        Send(500_000);
        // 500000 letters and the 11 characters of JSON around them, {"text":""}, make 500011.
        Until(() => Log.Lines.Any(line => line.Message.Contains("aaa… (500011 characters)")), 5);
        // As many letters as the limit allows, so the JSON around them takes the message over it.
        Send(Network.LargestMessage);
        Until(() => heard.Count == 5, 8);
        Assert.Equal(["disconnected", "connected"], heard[2..4]);

        void Send(int length) => Server.Get<Lines>().Send(PlayerId, "news", new { Text = new string('a', length) });
    }

    [Fact]
    public void Signed_out_the_app_is_silent_until_somebody_signs_in()
    {
        Mediator.Raise(new UserLoggedOut());
        // Without a line the question comes back as null. The count that stays at 2 below shows
        // that signing out is not told as "disconnected".
        Assert.Null(Answer(socket.EmitWithAck<MachineOkResponseDto>("latency:ping")));
        Pass(5);
        Assert.Equal((false, 2), (socket.IsConnected, heard.Count));

        // The second sign-in comes while the first one still renews its token.
        TokenStorage.SaveAccessToken("old");
        Mediator.Raise(new UserLoggedIn());
        Mediator.Raise(new UserLoggedOut());
        Mediator.Raise(new UserLoggedIn());
        // Only one of the two sign-ins may open a line: one "connected" and one state take the
        // count from 2 to 4, and the next 5 seconds give a surplus line time to show itself.
        Until(() => heard.Count == 4);
        Pass(5);
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void Every_question_of_the_server_is_answered()
    {
        var answers = 0;
        socket.OnWithAck("question", (_, answer) => answer().Forget());
        // Servers count their questions from 0.
        Server.Get<Lines>().Ask(PlayerId, "question", () => answers++);
        Until(() => answers == 1, 5);
        Server.Get<Lines>().Ask(PlayerId, "question", () => answers++);
        Until(() => answers == 2, 5);
    }

    [Fact]
    public void An_answer_for_which_the_line_is_gone_is_no_fault()
    {
        Func<Task>? answer = null;
        // The acknowledgement is kept instead of called, so that it can be sent after the line
        // that brought the question has gone.
        socket.OnWithAck("question", (_, acknowledge) => answer = acknowledge);
        Server.Get<Lines>().Ask(PlayerId, "question", () => { });
        Until(() => answer is not null, 5);
        Do("cut-socket");
        Until(() => heard.Contains("disconnected"), 8);
        answer!().Forget();
        Pass(1);
        // Exceptions of the constructor's throwing handler are expected in the log and do not
        // count here.
        Assert.DoesNotContain(Log.Lines, line => line.Type == LogType.Exception && !line.Message.Contains("a broken handler"));
    }

    [Fact]
    public void No_wait_for_an_answer_is_endless()
    {
        Assert.True(Answer(socket.EmitWithAck<MachineOkResponseDto>("latency:ping"))!.Ok);
        // One that says nothing is an answer all the same.
        Switch(new { faults = new[] { new { on = "latency:ping", times = 0, body = "null" } } });
        // Null is how EmitWithAck reports that no answer came, so an answer whose body is null has
        // to give an object.
        Assert.NotNull(Answer(socket.EmitWithAck<MachineOkResponseDto>("latency:ping")));

        Switch(new { faults = new[] { new { on = "latency:ping", times = 0, hang = true } } });
        var began = Clock.Now;
        Assert.Null(Answer(socket.EmitWithAck<MachineOkResponseDto>("latency:ping")));
        // The wait is given up after about ten seconds.
        Assert.InRange(Clock.Now - began, 9.9, 11);

        // A question already under way when the line is cut must end with the line, well before
        // those ten seconds are over.
        var cutOff = socket.EmitWithAck<MachineOkResponseDto>("latency:ping");
        Do("cut-socket");
        began = Clock.Now;
        Assert.Null(Answer(cutOff));
        Assert.InRange(Clock.Now - began, 0, 5);
    }

    [Fact]
    public void A_revoked_token_is_renewed_and_never_logged()
    {
        TokenStorage.TryGetAccessToken(out var old);
        Do("revoke-tokens", which: "access");
        Do("cut-socket");
        Until(() => heard.Count == 5);
        TokenStorage.TryGetAccessToken(out var renewed);
        Assert.NotEqual(old, renewed);
        Server.Get<Lines>().Send(PlayerId, "news", new { Address = $"wss://media/?token={old}" });
        // The message must have reached the log first, or the search for the token at the end
        // would prove nothing.
        Until(() => Log.Lines.Any(line => line.Message.Contains("wss://media/")));

        var ends = new List<LogOutReason>();
        Mediator.Subscribe<OpenLogOut>(message => ends.Add(message.Reason));
        Do("revoke-tokens", which: "both");
        Do("cut-socket");
        Until(() => ends.Count > 0, 10);
        // Time for a second log-out message, which would break the comparison with a single
        // reason.
        Pass(5);
        Assert.Equal([LogOutReason.SessionExpired], ends);
        // The last 20 characters are enough to find a token that was logged only in part.
        Assert.DoesNotContain(Log.Lines, line => line.Message.Contains(old![^20..]) || line.Message.Contains(renewed![^20..]));
    }
}
