/*
 * Takes a withdrawal through the client, the back end and the page where the player confirms or
 * leaves, and breaks one of them on the way. Switch sets the faults of the back end, Until and
 * Pass wait, and page stands for the browser. Cash and TakenOut ask the back end, so CheckMoney
 * can compare its books with the starting balance whatever the client believes. A fault has to be
 * set before the call it is meant for, and page has to be made anew when the app is killed.
 */
using Autofac;
using Game.Tests.Match;
using Game.Tests.Web;
using Xunit;

namespace Game.Tests.Withdrawals;

/// <summary>The real client and the real practice back end: at every moment the money is on the balance or on its way.</summary>
public sealed class WithdrawalTests : OnlineTest
{
    const int CashAtFirst = 25_000, Amount = 4_000;

    readonly int before;
    InnerPage page;

    public WithdrawalTests()
        : base("google", "robin")
    {
        // Taken before this test withdraws anything, so that withdrawals already on the account
        // drop out of the sum in CheckMoney.
        before = TakenOut();
        page = Begin();
    }

    public enum Moment
    {
        AskedFor,
        PageOpen,
        Confirmed,
    }

    public static MatrixTheoryData<Moment, string> Kills => new(Enum.GetValues<Moment>(), ["game", "back end", "browser"]);

    static WithdrawalPanel Panel => Scene.FindFirst<WithdrawalPanel>()!;

    IWithdrawalFlowService Withdrawals => Services.Resolve<IWithdrawalFlowService>();

    [Theory]
    [MemberData(nameof(Kills))]
    public void Wherever_a_withdrawal_breaks_off_the_next_tap_goes_on_from_there(Moment moment, string killed)
    {
        // The back end carries out the request but its answer is lost; TakenOut then shows the
        // withdrawal while the client has heard nothing of it.
        if (moment == Moment.AskedFor)
            Switch(new { faults = new[] { new { on = "POST /api/withdrawals", drop = true } } });
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => moment == Moment.AskedFor ? TakenOut() > before : page.Address is not null);
        if (moment == Moment.Confirmed)
            Confirm();
        // Cleared before the kill, so that the kill alone is left to recover from.
        Switch(new { faults = Array.Empty<object>() });
        switch (killed)
        {
            case "game":
                KillApp();
                page = Begin();
                break;
            case "back end":
                Outside(async () =>
                {
                    await Server.RestartAsync();
                    return true;
                });
                break;
            default:
                page.Die();
                break;
        }

        CheckMoney();
        // Once the game has been killed, this task belongs to a client that is gone.
        if (killed != "game")
            FinishOnPage(withdrawal);
        // Gives no amount, so the service has to find out by itself how the withdrawal stands.
        FinishOnPage(Withdrawals.RequestWithdrawal());
        CheckMoney();
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Cash == Cash());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Every_answer_may_be_lost(int times)
    {
        string[] calls = ["GET /api/withdrawals/limits", "POST /api/withdrawals", "GET /api/withdrawals/active", "GET /api/withdrawals/*/status"];
        Switch(new { faults = calls.Select(call => new { on = call, drop = true, times }) });
        // After four losses the player is told, and taps again.
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => withdrawal.IsCompleted || page.Address is not null);
        // The call gave up, yet the back end has taken the money: the client's own balance has to
        // come to 25,000 - 4,000 = 21,000 before the second tap.
        if (withdrawal.IsCompleted)
            Until(() => Services.Resolve<IPlayerModel>().Balance!.Cash == CashAtFirst - Amount);
        FinishOnPage(withdrawal.IsCompleted ? Withdrawals.RequestWithdrawal() : withdrawal);
        Until(() => Panel.IsOpen);
        Assert.Contains(LocalizationService.Get(LocKeys.Withdraw.PendingProgress), Texts());
        Assert.Equal(CashAtFirst - Amount, Cash());
        CheckMoney();
    }

    [Theory]
    [InlineData("confirm", "withdraw_pending_processing", CashAtFirst - Amount)]
    [InlineData("wait", "withdraw_pending_processing", CashAtFirst - Amount)]
    [InlineData("reject", "withdraw_failed_info", CashAtFirst)]
    [InlineData("cancel", "withdraw_cancelled", CashAtFirst)]
    [InlineData("leave", "withdraw_cancelled", CashAtFirst)]
    public void The_panel_tells_what_has_become_of_the_money(string action, string told, int cash)
    {
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => page.Address is not null);
        if (action == "leave")
        {
            // Not awaited, because leaving waits for the question that the next line answers.
            page.LeaveAsync().Forget();
            Answer("YES");
        }
        else
        {
            page.Press(Server, action);
        }

        Until(() => withdrawal.IsCompleted && Panel.IsOpen);
        Assert.Null(withdrawal.Result);
        Assert.Contains(LocalizationService.Get(told), Texts());
        Until(() => Services.Resolve<IPlayerModel>().Balance!.Cash == cash);
        CheckMoney();
    }

    [Fact]
    public void What_is_cancelled_on_a_dead_line_is_cancelled_when_there_is_another()
    {
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => page.Address is not null);
        // Set once the page is open; the pattern takes in calls below a single withdrawal, not the
        // one that creates it.
        Switch(new { faults = new[] { new { on = "*/api/withdrawals/*/*", hang = true } } });
        page.LeaveAsync().Forget();
        Answer("YES");
        Until(() => withdrawal.IsCompleted && Panel.IsOpen);
        Assert.Contains(LocalizationService.Get(LocKeys.Withdraw.CancelPending), Texts());
        // Until the cancelling gets through, the money still counts as on its way.
        Assert.Equal(CashAtFirst - Amount, Cash());
        Switch(new { faults = Array.Empty<object>() });
        // No tap comes in between: the cancelling has to get through by itself.
        Until(() => Cash() == CashAtFirst);
    }

    [Theory]
    [InlineData("PUT /nothing")]
    [InlineData("GET /api/withdrawals/*/status")]
    public void Whose_page_does_not_open_is_not_told_that_he_has_cancelled(string unanswered)
    {
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => page.Address is not null);
        Switch(new { faults = new[] { new { on = unanswered, status = 503 } } });
        page.Die(hasFailed: true);
        Until(() => withdrawal.IsCompleted);
        // Gives the panel time to open wrongly before it is looked at.
        Pass(0.5);
        Assert.False(Panel.IsOpen);
        Assert.Equal(CashAtFirst, Cash());
    }

    [Fact]
    public void What_has_gone_out_is_not_said_to_come_back_though_nobody_can_say_how_it_stands()
    {
        var withdrawal = Withdrawals.Withdraw(Amount);
        Until(() => page.Address is not null);
        // Set before confirming, so the client cannot learn from the status that the money has
        // gone.
        Switch(new { faults = new[] { new { on = "GET /api/withdrawals/*/status", status = 503 } } });
        Confirm();
        page.LeaveAsync().Forget();
        Answer("YES");
        Until(() => withdrawal.IsCompleted && Panel.IsOpen, 120);
        Assert.Contains(LocalizationService.Get(LocKeys.Withdraw.PendingProgress), Texts());
    }

    static IEnumerable<string> Texts() => Panel.Object.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text);

    InnerPage Begin()
    {
        // The player's data has to be set in the running app before a withdrawal can start; a
        // killed app needs this and a new page again.
        Assert.True(Answer(Services.Resolve<IPlayerManager>().SetPlayerData()));
        return new();
    }

    void Confirm()
    {
        page.Press(Server, "confirm");
        Pass(0.5);
    }

    // Whatever page it has, it is confirmed there.
    void FinishOnPage(Task withdrawal)
    {
        // Until asks its condition again and again, but the page is to be pressed just once. If no
        // page comes, only the end of the task counts.
        var isConfirmed = false;
        Until(() =>
        {
            if (page.Address is not null && !isConfirmed)
            {
                isConfirmed = true;
                page.Press(Server, "confirm");
            }

            return withdrawal.IsCompleted;
        }, 90);
    }

    void Answer(string answer)
    {
        var question = Scene.FindFirst<QuestionPanelView>()!;
        Until(() => question.IsOpen);
        Pass(1);
        TestInput.Tap(question.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == answer));
    }

    void CheckMoney()
    {
        // Money that moves between two separate calls would be counted twice or not at all, so
        // both are read again until cash has held still.
        int cash, takenOut;
        do
        {
            (cash, takenOut) = (Cash(), TakenOut());
        }
        while (cash != Cash()); // It has moved between the two questions.
        // With 21,000 in cash and 4,000 more taken out than before, the sum is 25,000 again.
        Assert.Equal(CashAtFirst, cash + takenOut - before);
    }

    int Cash() => Outside(() => Elsewhere.BalanceAsync("cash"));

    /// <summary>What is out or on its way.</summary>
    int TakenOut() => Outside(() => Elsewhere.CallAsync("GET", "/api/profile/transactions?page=1&limit=100")).GetProperty("items").EnumerateArray()
        .Where(one => one.GetProperty("transaction_type").GetString() == "withdrawal" && one.GetProperty("status").GetString() is "pending" or "approved")
        .Sum(one => one.GetProperty("amount").GetInt32());
}
