/*
 * Checks how a suspended account is handled: one notice, then one log-out, however many calls were
 * refused. TestSession records the events in order, and its DialogClosed stands for the player
 * closing the notice.
 */
using Xunit;

namespace Game.Tests.Session;

public sealed class AccountSuspenderTests : IDisposable
{
    readonly TestSession session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void Calls_refused_together_share_one_notice_and_one_log_out()
    {
        session.SignedIn();
        var refused = new[] { Suspend("guest", "Ann"), Suspend("guest", "Ann"), Suspend("guest", "Ann") };
        Assert.Single(session.Happened);
        // The session must last until the notice is closed; only then are the tokens removed.
        Assert.True(TokenStorage.HasRefreshToken);

        session.DialogClosed.SetResult();
        Assert.All(refused, call => Assert.True(call.IsCompletedSuccessfully));
        Assert.False(TokenStorage.HasRefreshToken);
        // The first entry is the notice, so the rest must be exactly one request to leave and one
        // departure.
        Assert.Equal(["asked to leave: UserRequest", "left"], session.Happened[1..]);
    }

    [Theory]
    [InlineData("guest", "Ann", "<link=\"copy:Ann\">Ann</link>")]
    [InlineData("guest", "\"></link><u>Ann", "<link=\"copy:/linkuAnn\">/linkuAnn</link>")]
    [InlineData("registered", "Ann", "<link=\"https://jentri.example\">https://jentri.example</link>")]
    public void The_notice_links_to_what_helps_and_to_nothing_else(string accountType, string nickname, string link)
    {
        // Quotes and angle brackets are taken out of the nickname, so "></link><u>Ann becomes
        // /linkuAnn and cannot close the link early.
        Suspend(accountType, nickname);
        Assert.Contains(link, Assert.Single(session.Happened));
    }

    Task Suspend(string accountType, string nickname) => session.Suspender.Suspend(new ErrorsDetails(new ErrorDto
    {
        BusinessCode = 1705,
        Details = new() { ["playerId"] = "p-42", ["nickname"] = nickname, ["accountType"] = accountType },
    }));
}
