using Game.Backend;
using Game.Session;
using Xunit;

namespace Game.Tests.Session;

public sealed class AccountSuspenderTests : IDisposable
{
    private readonly TestSession _session = new();

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Calls_refused_together_share_one_notice_and_one_log_out()
    {
        _session.SignedIn();
        var refused = new[] { Suspend("guest", "Ann"), Suspend("guest", "Ann"), Suspend("guest", "Ann") };
        Assert.Single(_session.Happened);
        Assert.True(TokenStorage.HasRefreshToken);

        _session.DialogClosed.SetResult();
        Assert.All(refused, call => Assert.True(call.IsCompletedSuccessfully));
        Assert.False(TokenStorage.HasRefreshToken);
        Assert.Equal(["asked to leave: UserRequest", "left"], _session.Happened[1..]);
    }

    [Theory]
    [InlineData("guest", "Ann", "<link=\"copy:Ann\">Ann</link>")]
    [InlineData("guest", "\"></link><u>Ann", "<link=\"copy:/linkuAnn\">/linkuAnn</link>")]
    [InlineData("registered", "Ann", "<link=\"https://jentri.example\">https://jentri.example</link>")]
    public void The_notice_links_to_what_helps_and_to_nothing_else(string accountType, string nickname, string link)
    {
        Suspend(accountType, nickname);
        Assert.Contains(link, Assert.Single(_session.Happened));
    }

    private Task Suspend(string accountType, string nickname) => _session.Suspender.Suspend(new ErrorsDetails(new ErrorDto
    {
        BusinessCode = 1705,
        Details = new() { ["playerId"] = "p-42", ["nickname"] = nickname, ["accountType"] = accountType },
    }));
}
