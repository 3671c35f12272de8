using Autofac;
using Game.Tests.Match;
using Practice.Matches;
using Practice.Players;
using Xunit;

namespace Game.Tests.Platform;

/// <summary>Lines that lose everything without a word. What the app has given up never happens, however long the system would have kept it.</summary>
public sealed class DeadLineTests : OnlineTest
{
    readonly IPlayerSocketService socket;
    readonly IProfileResource profile;

    public DeadLineTests()
    {
        socket = Services.Resolve<IPlayerSocketService>();
        profile = Services.Resolve<IProfileResource>();
        Mediator.Raise(new UserLoggedIn());
        Until(() => socket.IsConnected);
        Assert.True(Answer(profile.GetProfile()).Success);
    }

    [Fact]
    public void An_account_whose_deletion_got_no_answer_is_not_deleted_later()
    {
        Server.Line.Cut();
        Assert.True(Answer(ShortWait.For(profile.DeleteProfile)).IsUnanswered);
        ComeBack();
        Assert.NotNull(Server.Get<PlayerBook>().Find(PlayerId));
        Assert.True(Answer(profile.GetProfile()).Success);
    }

    [Fact]
    public void A_word_over_the_socket_that_got_no_answer_is_not_heard_later()
    {
        PlayElsewhere();
        Server.Line.Cut();
        Assert.Null(Answer(socket.EmitWithAck<MachineOkResponseDto>(SocketEventNames.MatchLeave, new { })));
        ComeBack();
        Assert.NotEmpty(Outside(Server.Get<Arcade>().MatchesAsync));
        Until(() => socket.IsConnected);
    }

    [Fact]
    public void After_a_change_of_network_all_goes_on_within_15_s()
    {
        // Each of them has left a connection behind.
        var calls = Task.WhenAll([profile.GetBalance(), profile.GetPlayerLevel(), profile.GetProfile()]);
        Until(() => calls.IsCompleted);
        Server.Line.ChangeAddress();
        var ping = socket.EmitWithAck<MachineOkResponseDto>("latency:ping");
        var answer = profile.GetBalance();
        Until(() => answer.IsCompleted && ping.IsCompleted && socket.IsConnected, 15);
        Assert.True(answer.Result.Success);
        Assert.True(Answer(profile.SetUsernameFirstTime("Newcomer")).Success);
    }

    /// <summary>By then the system would have delivered all that it had kept.</summary>
    void ComeBack(double seconds = 20)
    {
        Server.Line.Restore();
        Pass(seconds);
    }
}
