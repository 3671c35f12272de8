/*
 * Tests how PlayerManager fills the player model from three requests (profile, level and balances)
 * and what the model derives from them. Each test scripts the line per path, runs a load or
 * refresh through TestClient.Run, and then reads the model or session.Happened, where each change
 * of the player leaves an entry. Answers that come late are held back with AnswersLater and
 * released by the test, which fixes the order of arrival. The last two tests need no request: they
 * cover the session id in the stored token and the reading of transaction rows.
 */
using Game.Tests.Backend;
using Xunit;

namespace Game.Tests.Session;

public sealed class PlayerTests : IDisposable
{
    const string Profile = """
        {"data": {"playerId": "p1", "nickname": "Ann", "providers": [{"provider": "Google"}, {"provider": "unknown"}],
         "cosmetics": {"border": {"code": "gold", "path": "b"}}, "ftue": {"general": " FINISHED ", "cash": "done"}}}
        """;

    const string Level = """{"data": {"currentLevel": 3, "currentXp": 10, "xpToNextLevel": 90, "currentLevelMedal": "m3", "nextLevelMedal": "m4"}}""";
    const string Balance = """{"data": {"cash": 100, "gems": 5, "bonus_cash": 20, "total_cash": 120}}""";

    readonly TestSession session = new();

    IPlayerModel Player => session.Players.ModelReadonly;

    public void Dispose() => session.Dispose();

    /// <summary>
    /// "nothing" matches no path, so all three requests succeed. Level and balance may fail alone
    /// and leave zeros, but a failed profile discards the other two answers as well: nothing is
    /// loaded and no change is announced.
    /// </summary>
    [Theory]
    [InlineData("nothing", true, 3, 120)]
    [InlineData("/api/player-level", true, 0, 120)]
    [InlineData("/api/profile/balances", true, 3, 0)]
    [InlineData("/api/profile", false, 0, 0)]
    public void Without_a_profile_there_is_no_player_and_the_rest_may_come_later(string fails, bool loaded, int level, int total)
    {
        foreach (var (path, answer) in new[] { ("/api/profile", Profile), ("/api/player-level", Level), ("/api/profile/balances", Balance) })
            session.Line.At(path).Answers(path == fails ? 403 : 200, path == fails ? "" : answer);

        Assert.Equal(loaded, TestClient.Run(session.Players.SetPlayerData));
        Assert.Equal((level, total), (Player.Level, Player.Balance?.TotalCash ?? 0));
        Assert.Equal(loaded ? ["player changed"] : [], session.Happened);
    }

    [Fact]
    public void A_failed_refresh_keeps_what_is_known()
    {
        session.Line.At("/api/profile/balances").Answers(200, Balance).Answers(403, "");
        for (var i = 0; i < 2; i++)
            TestClient.Run(async () => { await session.Players.RefreshBalanceModel(); return 0; });
        Assert.Equal(120, Player.Balance!.TotalCash);
        // Two refreshes, one entry: the failed one must neither clear the balance nor announce a
        // change.
        Assert.Single(session.Happened);
    }

    [Fact]
    public void A_late_answer_from_before_a_change_does_not_undo_it()
    {
        session.Line.At("/api/profile").AnswersLater(out var late).Answers(200, Profile);
        session.Line.At("/api/profile/update").Answers(200, "{}");
        TestClient.Run(async () =>
        {
            // This request takes the held-back answer; the second refresh below gets the full
            // profile at once.
            var before = session.Players.RefreshProfile();
            await new ProfileResource(session.Builder()).SetUsernameFirstTime("Ann", default);
            await session.Players.RefreshProfile();
            late.SetResult("""{"data": {"nickname": "Guest"}}""");
            // Without waiting for the first refresh, the check could run before the late answer
            // has been handled.
            await before;
            return 0;
        });
        Assert.Equal("Ann", Player.Profile!.Nickname);
    }

    [Fact]
    public void A_late_answer_to_the_first_load_does_not_undo_a_newer_one()
    {
        session.Line.At("/api/profile").Answers(200, Profile);
        session.Line.At("/api/player-level").Answers(200, Level);
        session.Line.At("/api/profile/balances").AnswersLater(out var late).Answers(200, Balance);
        TestClient.Run(async () =>
        {
            var load = session.Players.SetPlayerData();
            await session.Players.RefreshBalanceModel();
            late.SetResult(Balance.Replace("100", "75"));
            return await load;
        });
        Assert.Equal(120, Player.Balance!.TotalCash);
    }

    [Fact]
    public void A_profile_brings_the_ways_in_and_the_tutorials_with_it()
    {
        Assert.True(Player.IsGuest);
        // Set beforehand to show that a profile without a verification state puts it back to
        // NotVerified.
        session.Players.SetKycState(KycVerificationState.InReview);
        session.Line.At("/api/profile").Answers(200, Profile);
        TestClient.Run(async () => { await session.Players.RefreshProfile(); return 0; });

        Assert.Equal([LogInType.Google], Player.ConnectedPlatforms);
        // " FINISHED " is read in spite of blanks and case, the unknown word "done" gives None,
        // and the absent booster track gives Locked. In the same way the unknown provider is left
        // out of the list above.
        Assert.Equal((FtueTrackStatus.Finished, FtueTrackStatus.None, FtueTrackStatus.Locked), (Player.Ftue.General, Player.Ftue.Cash, Player.Ftue.Booster));
        Assert.True(Player.Ftue.IsCompleteOrSkipped(IdTutorial.FTUETutorial));
        Assert.Equal(KycVerificationState.NotVerified, Player.KycState);
        // The profile has no avatar, yet the model holds an avatar object whose code is null.
        Assert.Equal((null, "gold"), (Player.Profile!.Avatar!.Code, session.Players.GetPlayerSelectedCodeForCategory(Game.Profile.CustomizationCategory.Borders)));
    }

    [Fact]
    public void A_made_up_opponent_is_complete_and_leaves_the_player_alone()
    {
        var dummy = session.Players.CreateDummyRandomPlayerModel("d1");
        Assert.Equal(("d1", 500, true), (dummy.PlayerId, dummy.ExpForNextLevel, dummy.IsGuest));
        // An opponent has lost at least one game: with 10 games there are at most 9 wins. Math.Max
        // keeps the range valid when there are no games.
        Assert.InRange(dummy.Profile!.Wins, 0, Math.Max(0, dummy.Profile.Games - 1));
        Assert.Null(Player.PlayerId);
        Assert.Empty(session.Happened);
    }

    [Fact]
    public void The_session_is_that_of_the_present_token()
    {
        Assert.Null(Player.SessionId);
        foreach (var session in new[] { "s1", "s2" })
        {
            // Split at the quotes, {"data":{"accessToken":"..." has the token at index 5. Pair
            // writes its argument into the token as the session id, so the id must follow each
            // newly stored token without a reload.
            TokenStorage.SaveAccessToken(this.session.Pair(session).Split('"')[5]);
            Assert.Equal(session, Player.SessionId);
        }

        TokenStorage.SaveAccessToken("no token at all");
        // Text that is no token gives no session id instead of an exception.
        Assert.Null(Player.SessionId);
    }

    /// <summary>
    /// Type and status are read without regard to case, and the type without its blanks. "7" must
    /// give None, although a plain enum parse accepts digits.
    /// </summary>
    [Theory]
    [InlineData(" Withdraw ", "APPROVED", TransactionType.Withdrawal, TransactionRequestStatus.Approved)]
    [InlineData("withdrawal", "denied", TransactionType.Withdrawal, TransactionRequestStatus.Denied)]
    [InlineData("refund", "7", TransactionType.None, TransactionRequestStatus.None)]
    public void Rows_of_the_history_are_read_as_the_back_end_writes_them(string type, string status, TransactionType expectedType, TransactionRequestStatus expectedStatus)
    {
        var row = new PlayerTransactionModel(new PlayerTransactionDto { TransactionType = type, Status = status, CreatedAt = "2030-01-01T10:00:00Z" });
        // 1893492000000 is 2030-01-01T10:00:00Z in milliseconds since 1970.
        Assert.Equal((expectedType, expectedStatus, 1893492000000), (row.TransactionType, row.Status, row.Timestamp));
    }
}
