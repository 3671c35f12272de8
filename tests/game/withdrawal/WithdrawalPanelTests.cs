/*
 * Types amounts into the withdrawal panel and taps its buttons, with App.BackEnd told beforehand
 * to hang, refuse or fail a call. The private Withdraw walks from the profile to the panel's own
 * button; the tests then compare the requests in App.BackEnd.Sent and the labels that are visible.
 * How the back end behaves has to be set before the step that makes the call.
 */
using Xunit;

namespace Game.Tests.Withdrawals;

/// <summary>A player with $100.50 of his own, who may take out $10 to $500 a day.</summary>
public class WithdrawalPanelTests : AppTest
{
    const string Create = "POST /api/withdrawals", Identity = "GET /api/kyc/checkpoints/state";

    static SceneObject Panel => Scene.FindFirst<WithdrawalPanel>()!.Object;

    static InputField Amount => Panel.InChildren<InputField>()!;

    static SceneObject Section => Scene.FindFirst<WithdrawButtonSection>()!.Object;

    /// <summary>
    /// Amounts are sent in cents: 12,5 becomes 1250, with the comma read as a point. 42949772.96 is
    /// 4,294,967,296 cents, or 2 to the 32nd, which would wrap to 0 in 32 bits. From -20x only the
    /// digits stay, while digits of another script give no amount.
    /// </summary>
    [Theory]
    [InlineData("12,5", 1250, null)]
    [InlineData("100.50", 10050, null)]
    [InlineData("100.51", null, "That is more than you have.")]
    [InlineData("9.999", null, "Choose an amount from $10 to $500")]
    [InlineData("42949772.96", null, "Choose an amount from $10 to $500")]
    [InlineData("-20x", 2000, null)]
    [InlineData("٢٠", null, "Choose an amount from $10 to $500")]
    public void Exactly_what_is_typed_is_asked_for(string typed, int? asked, string? refusal)
    {
        // The request is recorded but gets no answer, so nothing that follows an answer can
        // disturb the panel.
        App.BackEnd.Hangs(Create);
        Withdraw(typed);
        Assert.Equal(asked is null ? [] : [$$"""{"amount":{{asked}}}"""], App.BackEnd.Sent.Where(sent => sent.Call == Create).Select(sent => sent.Body));
        if (refusal is not null)
            Assert.Contains(refusal, Texts(Panel));
    }

    [Fact]
    public void An_amount_that_is_mended_keeps_its_point()
    {
        Withdraw("5");
        TestInput.Tap(Amount);
        Amount.Caret = 0;
        TestInput.Type("007");
        Loop.Step();
        // 007 typed before the 5 makes 0075; the zeros go and the caret stands behind the 7.
        Assert.Equal(("75", 1), (Amount.Text, Amount.Caret));
        Amount.Caret = 0;
        // 2.75 is below the least amount, so no withdrawal starts and the field can still be read
        // after the tap.
        TestInput.Type("2.");
        TestInput.Tap(Button(Panel, LocKeys.Profile.Withdraw));
        Run(1);
        Assert.Equal("2.75", Amount.Text);
    }

    [Theory]
    [InlineData(ApplicationErrorType.WithdrawalAlreadyPending, "error_withdrawal_already_pending")]
    [InlineData(ApplicationErrorType.InsufficientBalanceForWithdrawal, "withdraw_error_no_balance")]
    [InlineData(ApplicationErrorType.WithdrawalExceedsBalance, "withdraw_error_exceeds_balance")]
    [InlineData(ApplicationErrorType.WithdrawalDailyLimit, "withdraw_error_daily_limit")]
    [InlineData(ApplicationErrorType.WithdrawalMonthlyLimit, "withdraw_error_monthly_limit")]
    [InlineData(ApplicationErrorType.WithdrawalConfigMissing, "shared_generic_error")]
    [InlineData(ApplicationErrorType.NoSuccessfulDepositForWithdrawal, "error_withdrawal_no_successful_deposit")]
    [InlineData(ApplicationErrorType.KycPrerequisitesNotCompleted, "withdraw_error_not_verified")]
    public void Whoever_is_refused_reads_what_he_can_do(ApplicationErrorType reason, string told)
    {
        App.BackEnd.Refuses(Create, reason);
        Withdraw("20");
        Assert.Contains(LocalizationService.Get(told), Texts(Panel));
        // A refusal is an answer, so the request must not be sent again.
        Assert.Single(App.BackEnd.Sent, sent => sent.Call == Create);
    }

    [Fact]
    public void A_back_end_that_cannot_be_asked_makes_nobody_prove_again_who_he_is()
    {
        App.BackEnd.Hangs(Identity);
        Mediator.Raise(new OpenProfile());
        Run(2);
        Assert.True(TestInput.Reaches(Section.AllInChildren<Button>().Single(button => button.Name == "i-store")));
        // By now the unanswered check is treated as not verified; the late answer further down
        // still has to change the button.
        Run(10);
        Assert.Contains(LocalizationService.Get(LocKeys.Profile.VerifyWithdraw), Texts(Section));
        App.BackEnd.Identity("completed");
        Run(8);
        Assert.Contains(LocalizationService.Get(LocKeys.Profile.Withdraw), Texts(Section));

        // A failing check must leave the earlier completed answer standing.
        App.BackEnd.Fails(Identity);
        Scene.FindFirst<ProfilePanel>()!.Close();
        Run(1);
        Mediator.Raise(new OpenProfile());
        Run(8);
        Assert.Contains(LocalizationService.Get(LocKeys.Profile.Withdraw), Texts(Section));
    }

    static void Withdraw(string typed)
    {
        Mediator.Raise(new OpenProfile());
        Run(1);
        TestInput.Tap(Button(Section, LocKeys.Profile.Withdraw));
        Run(1);
        TestInput.Tap(Amount);
        TestInput.Type(typed);
        TestInput.Tap(Button(Panel, LocKeys.Profile.Withdraw));
        Run(1);
    }

    /// <summary>
    /// The profile section and the panel both have a button with the same label, so place decides
    /// which one is meant.
    /// </summary>
    static Button Button(SceneObject place, string key) => place.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == LocalizationService.Get(key));

    static IEnumerable<string> Texts(SceneObject place) => place.AllInChildren<Label>().Where(label => label.Object.IsActiveInScene).Select(label => label.Text);
}
