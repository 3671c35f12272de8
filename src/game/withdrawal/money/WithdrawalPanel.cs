namespace Game.Withdrawals;

/// <summary>Asks how much to take out, and tells what becomes of it. A withdrawal under way goes on when it is closed.</summary>
public sealed partial class WithdrawalPanel : GenericPopup, ILeadsToWebPages
{
    const string Nothing = "0.00";

    [Inject] readonly IWithdrawalFlowService withdrawals = null!;
    [Inject] readonly IPlayerModel playerModel = null!;

    public override string BusinessName => "Withdrawal";

    protected override void OnReady()
    {
        OpenOn<OpenWithdrawalPanel>(Fill);
        Amount.Validator = CashInputHelper.Validate;
        // Nobody has to delete the zeros first. A point typed before them would be lost, and 20.5 become 205.
        Amount.Selected += text => SetAmount(text == Nothing ? "" : text.Replace(".00", ""));
        Amount.Changed += text =>
        {
            ShowRefusal(null);
            var caretFromEnd = text.Length - Amount.Caret;
            SetAmount(CashInputHelper.DropLeadingZeros(text));
            Amount.Caret = Amount.Text.Length - caretFromEnd;
        };
        Amount.EditEnded += text => SetAmount(CashInputHelper.FormatOnBlur(text));
        infoButton.Clicked += infoBox.OpenBubble;
        cashOutButton.Clicked += () => WithdrawAsync().Forget();
        okButton.Clicked += Close;
    }

    void Fill(OpenWithdrawalPanel message)
    {
        ShowState(message.State, message.FailedKey);
        if (message.State != WithdrawalViewState.Withdrawal)
            return;
        ShowRefusal(null);
        SetAmount(Nothing);
        ShowLimits();
    }

    async Task WithdrawAsync()
    {
        ShowRefusal(await withdrawals.Withdraw(CashInputHelper.ParseCents(Amount.Text)));
        ShowLimits();
    }

    void ShowLimits()
    {
        // To the cent: what is read here is typed there.
        var (limits, balance) = (withdrawals.Limits, Format(playerModel.Balance?.Cash ?? 0));
        var most = limits?.DailyMax is null ? "-" : Format(limits.EffectiveMaxAmount);
        ShowAmounts(balance, most, limits?.MinAmount is null ? "-" : Format(limits.EffectiveMinAmount));

        static string Format(int cents) => MoneyFormatResolver.Format(cents, ItemCodes.Cash, FormatRequestSource.WithdrawalLimit);
    }

    void SetAmount(string text)
    {
        Amount.SetSilently(text);
        PlaceSign();
    }
}
