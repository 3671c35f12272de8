namespace Game.Withdrawals;

/// <summary>Takes cash out, from the tap to the end. Wherever it breaks off, the next tap goes on from there.</summary>
public interface IWithdrawalFlowService
{
    /// <summary>Known before the panel asks for an amount.</summary>
    WithdrawalLimitsModel? Limits { get; }

    /// <summary>Goes on with a withdrawal that is under way, or asks for the amount of a new one.</summary>
    Task RequestWithdrawal();

    /// <param name="amount">In cents.</param>
    /// <returns>What speaks against the amount; none when the withdrawal has taken its way, whose end the panel tells.</returns>
    Task<string?> Withdraw(int amount);
}

public sealed class WithdrawalFlowService(
    IWithdrawalResource resource, IPlayerManager player, IPopupController popups, IResponseMessageProcessor messages, CancellationToken ended) : IWithdrawalFlowService
{
    const string LogPrefix = "[Withdrawal]";
    const double SecondsBeforeNextCancel = 5;

    static readonly TimeSpan LimitsMaxAge = TimeSpan.FromMinutes(5);

    readonly PgwTransactionStrategy gateway = new(player, popups, PgwFlowPolicy.Withdrawal);
    readonly WithdrawalPgwResource transactions = new(resource);
    readonly Latest cancelling = new(ended);
    DateTime limitsFetchedAt;
    bool isRunning;

    // Ends with the session of the player whose withdrawal it is.
    CancellationToken signedIn;

    public WithdrawalLimitsModel? Limits { get; private set; }

    static DateTime UtcNow => Clock.Real.GetUtcNow().UtcDateTime;

    public async Task RequestWithdrawal() => await RunAsync(async () =>
    {
        var answer = await ShortWait.For(resource.GetActiveWithdrawal, signedIn);
        if (answer.HandledError)
            return null;
        if (answer is { Success: true, Data: { IsUnderWay: true } active })
            await SettleAsync(active);
        else if (await FetchLimits() is var limits && limits.Success)
            Open(WithdrawalViewState.Withdrawal);
        else if (!limits.HandledError)
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Shared.GenericError)));
        return null;
    });

    public Task<string?> Withdraw(int amount) => RunAsync(async () =>
    {
        // Limits are those of a day.
        if (UtcNow - limitsFetchedAt > LimitsMaxAge || UtcNow.Date != limitsFetchedAt.Date)
            await FetchLimits();
        var verdict = Limits?.Validate(amount, player.ModelReadonly.Balance?.Cash ?? 0) ?? WithdrawalAmountValidation.Ok;
        if (verdict != WithdrawalAmountValidation.Ok)
            return Explain(verdict);

        var answer = await ShortWait.For(limit => resource.CreateWithdrawal(amount, limit), signedIn);
        if (answer.HandledError)
            return null;
        if ((answer.Success ? answer.Data : await FindUnansweredAsync(answer)) is { } withdrawal)
        {
            await SettleAsync(withdrawal);
            return null;
        }

        if (answer.ErrorCodes.Any(code => code is (int)ApplicationErrorType.WithdrawalMinAmount or (int)ApplicationErrorType.WithdrawalDailyLimit or (int)ApplicationErrorType.WithdrawalMonthlyLimit))
            await FetchLimits();
        return Explain(answer);
    });

    // One at a time, under the spinner.
    async Task<string?> RunAsync(Func<Task<string?>> work)
    {
        if (isRunning)
            return null;
        isRunning = true;
        using var session = new UntilSignOut(ended);
        signedIn = session.Token;
        using var spinner = LoadingScreen.Show();
        try
        {
            return await work();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Debug.LogError($"Withdrawal flow failed: {failure}");
            Open(WithdrawalViewState.Failed, LocKeys.Shop.PurchaseProcessingFailed);
            return null;
        }
        finally
        {
            isRunning = false;
        }
    }

    // Those of before stay when there are no newer ones to be had.
    async Task<Response> FetchLimits()
    {
        var answer = await ShortWait.For(resource.GetLimits, signedIn);
        if (answer is { Success: true, Data: { } limits })
        {
            (Limits, limitsFetchedAt) = (limits, UtcNow);
            if (!limits.IsConfigured)
                Debug.LogError("[WithdrawalFlowService] withdrawal limits not configured in BO, withdrawal unavailable");
        }

        return answer;
    }

    // The money may have left the balance although nobody has said so: then there is a withdrawal to go on with.
    async Task<WithdrawalModel?> FindUnansweredAsync(Response refusal)
    {
        if (!refusal.IsUnanswered && !refusal.ErrorCodes.Contains((int)ApplicationErrorType.WithdrawalAlreadyPending))
            return null;
        var answer = await ShortWait.For(resource.GetActiveWithdrawal, signedIn, isLastWord: true);
        if (answer is { Success: true, Data: { IsUnderWay: true } active })
            return active;
        player.RefreshBalanceModel().Forget();
        return null;
    }

    async Task SettleAsync(WithdrawalModel withdrawal)
    {
        // What he goes on with is not cancelled behind his back.
        cancelling.Stop();
        try
        {
            var result = withdrawal.Status == OrderStatus.Authorized ? PurchaseFlowResult.Success : await gateway.Execute(
                withdrawal.WithdrawalId!, withdrawal.PageAddress, transactions, LogPrefix, LocKeys.Order.CancelWithdrawal, LocKeys.Order.CancelWithdrawalQuestion, signedIn);
            switch (result.Result)
            {
                case PurchaseResult.Success:
                    Open(WithdrawalViewState.Pending);
                    break;
                case PurchaseResult.Cancelled when result.Reason == PurchaseFlowService.HandledError:
                    // Not by him: its page did not open, and he has read so.
                    break;
                case PurchaseResult.Cancelled:
                    Open(WithdrawalViewState.Failed, LocKeys.Withdraw.Cancelled);
                    break;
                case PurchaseResult.Failure:
                    Open(WithdrawalViewState.Failed);
                    break;
                default:
                    CancelWhenHeardAsync(withdrawal.WithdrawalId!).Forget();
                    Open(WithdrawalViewState.Failed, LocKeys.Withdraw.CancelPending);
                    break;
            }
        }
        finally
        {
            // However it ended, the balance is another one than before.
            player.RefreshBalanceModel().Forget();
        }
    }

    // On a dead line nobody hears that he doesn't want it any more. As soon as there is another, the money comes back without a tap.
    async Task CancelWhenHeardAsync(string id)
    {
        using var session = new UntilSignOut(cancelling.Start());
        Response answer;
        do
        {
            await Wait.RealSeconds(SecondsBeforeNextCancel, session.Token);
            answer = await PgwTransactionStrategy.CancelAsync(id, transactions, LogPrefix, session.Token);
        }
        while (!answer.Success && !answer.IsRefusal);
        await player.RefreshBalanceModel();
    }

    static void Open(WithdrawalViewState state, string failedKey = LocKeys.Withdraw.FailedInfo) => Mediator.Raise(new OpenWithdrawalPanel(PushMode.InFront, state, failedKey));

    string Explain(WithdrawalAmountValidation verdict) => verdict switch
    {
        WithdrawalAmountValidation.OutOfRange => RangeText(),
        WithdrawalAmountValidation.DailyExceeded => LocalizationService.Get(LocKeys.Withdraw.ErrorDailyLimit),
        WithdrawalAmountValidation.MonthlyExceeded => LocalizationService.Get(LocKeys.Withdraw.ErrorMonthlyLimit),
        WithdrawalAmountValidation.ExceedsBalance => LocalizationService.Get(LocKeys.Withdraw.ErrorExceedsBalance),
        _ => LocalizationService.Get(LocKeys.Shared.GenericError),
    };

    string Explain(Response refusal)
    {
        if (refusal.IsUnanswered)
            return messages.GetMessage(refusal, out _, out _).ResponseMessage;
        var code = (ApplicationErrorType)refusal.ErrorCodes[0];
        if (code == ApplicationErrorType.WithdrawalConfigMissing)
            Debug.LogError("[WithdrawalFlowService] withdrawal limit config missing in BO: " + refusal.ErrorMessage);
        return code switch
        {
            ApplicationErrorType.WithdrawalMinAmount or ApplicationErrorType.WithdrawalInvalidAmount => RangeText(),
            ApplicationErrorType.WithdrawalExceedsBalance => Explain(WithdrawalAmountValidation.ExceedsBalance),
            ApplicationErrorType.WithdrawalDailyLimit => Explain(WithdrawalAmountValidation.DailyExceeded),
            ApplicationErrorType.WithdrawalMonthlyLimit => Explain(WithdrawalAmountValidation.MonthlyExceeded),
            ApplicationErrorType.WithdrawalConfigMissing => Explain(WithdrawalAmountValidation.NotConfigured),
            ApplicationErrorType.WithdrawalAlreadyPending => LocalizationService.Get(LocKeys.Error.WithdrawalAlreadyPending),
            ApplicationErrorType.InsufficientBalanceForWithdrawal => LocalizationService.Get(LocKeys.Withdraw.ErrorNoBalance),
            ApplicationErrorType.NoSuccessfulDepositForWithdrawal => LocalizationService.Get(LocKeys.Error.WithdrawalNoSuccessfulDeposit),
            ApplicationErrorType.KycPrerequisitesNotCompleted => LocalizationService.Get(LocKeys.Withdraw.ErrorNotVerified),
            _ => LocalizationService.Get(LocKeys.Error.ResponseError),
        };
    }

    string RangeText()
    {
        var limits = Limits is { IsConfigured: true } known ? known : new WithdrawalLimitsModel(null);
        return LocalizationService.Get(LocKeys.Withdraw.ErrorAmountRange, [Amount(limits.EffectiveMinAmount), Amount(limits.EffectiveMaxAmount)]);

        static string Amount(int cents) => MoneyFormatResolver.Format(cents, ItemCodes.Cash, FormatRequestSource.WithdrawalLimit);
    }
}
