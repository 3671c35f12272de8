namespace Game.Shop;

/// <summary>
/// Takes a deposit or withdrawal through the payment gateway: shows its page, asks the back end what has become of it, and
/// tells the player. One that he leaves unfinished is cancelled if he wants that.
/// </summary>
/// <param name="browser">Only for a policy that wants pages beside the game.</param>
public sealed class PgwTransactionStrategy(IPlayerManager player, IPopupController popups, PgwFlowPolicy policy, IExternalBrowserSession? browser = null)
{
    public const string LeftPendingReason = "Player left the payment pending in the browser";

    /// <param name="logPrefix">Begins every line about it.</param>
    /// <param name="titleKey">With the next one: the question whether to cancel.</param>
    /// <param name="over">The player is signed out: whoever signs in next must not find the page, nor hear of it.</param>
    public async Task<PurchaseFlowResult> Execute(string id, string pageAddress, IPgwTransactionResource resource, string logPrefix, string titleKey, string questionKey, CancellationToken over)
    {
        var transaction = new Transaction(id, resource, logPrefix, player, policy, over);
        var options = new WebViewPollingOptions(logPrefix, id);
        if (!policy.UseExternalBrowser)
        {
            return await new WebViewPollingOrchestrator<OrderStatus, PurchaseFlowResult>().ExecuteAsync(
                pageAddress, Guid.NewGuid(), MayLeave, transaction, transaction, transaction, options, transaction.ClassifyUnsettled, transaction.EndUnsettled,
                () => transaction.EndUnseenAsync("the browser does not show it"), over);
        }

        if (pageAddress.Length == 0)
            return await transaction.EndUnseenAsync("it has no address");
        return await new ExternalBrowserPollingOrchestrator<OrderStatus, PurchaseFlowResult>().ExecuteAsync(
            pageAddress, MayLeave, transaction, transaction, transaction, () => PurchaseFlowResult.Failure(LeftPendingReason),
            transaction.ClassifyUnsettled, transaction.EndUnsettled, transaction.EndUnseenAsync, browser!, options, over);

        async Task<bool> MayLeave(CancellationToken page) =>
            transaction.LatestStatus is not (OrderStatus.Unknown or OrderStatus.Pending)
            || await popups.AskYesOrNo(titleKey, questionKey, over: page);
    }

    public static async Task<Response> CancelAsync(string id, IPgwTransactionResource resource, string logPrefix, CancellationToken over)
    {
        var answer = await ShortWait.For(async limit => new Response<string>(await resource.Cancel(id, limit), id), over, isLastWord: true);
        over.ThrowIfCancellationRequested();
        if (!answer.Success)
            Debug.LogWarning($"{logPrefix} Cancel of {id} refused with codes=[{string.Join(',', answer.ErrorCodes)}]");
        return answer;
    }

    /// <summary>One transaction on its way.</summary>
    sealed class Transaction(string id, IPgwTransactionResource resource, string logPrefix, IPlayerManager player, PgwFlowPolicy policy, CancellationToken over)
        : IWebViewPollSource<OrderStatus>, IWebViewPollResolver<OrderStatus, PurchaseFlowResult>, IWebViewForceCloseHandler<PurchaseFlowResult>
    {
        /// <summary>A poll without an answer may not hold up the next one for long. A dead connection is given up before: its successor may answer.</summary>
        static readonly double PollPatience = Network.LongestSilence.TotalSeconds + 2;

        bool isUnderMaintenance;

        public OrderStatus LatestStatus { get; private set; }

        public async Task<PollSnapshot<OrderStatus>> PollAsync(int attempt, CancellationToken ct)
        {
            var answer = await ShortWait.For(limit => resource.GetStatus(id, limit), ct, PollPatience, isLastWord: true);
            // A page that has been closed meanwhile leaves the status as it was.
            ct.ThrowIfCancellationRequested();
            LatestStatus = answer.Success ? answer.Data : OrderStatus.Unknown;
            isUnderMaintenance = answer.HandledError;
            Debug.Log($"{logPrefix} Poll attempt {attempt}: success={answer.Success} status={LatestStatus}");
            return LatestStatus.IsTerminal() ? PollSnapshot<OrderStatus>.Reached(LatestStatus, null) : PollSnapshot<OrderStatus>.Continue();
        }

        public PurchaseFlowResult ResolveFromPoll(OrderStatus terminal, string? message) => Resolve(terminal);

        public UnsettledStatusKind ClassifyUnsettled() => LatestStatus switch
        {
            OrderStatus.Pending => UnsettledStatusKind.Cancellable,
            // A deposit may be paid by then, and nobody could cancel it now.
            OrderStatus.Unknown when !isUnderMaintenance || !policy.TellsEnd => UnsettledStatusKind.Unknown,
            _ => UnsettledStatusKind.NotCancellable,
        };

        public PurchaseFlowResult EndUnsettled() => policy.AuthorizedIsSuccess ? TransactionFlowResults.Succeed(player) : Resolve(LatestStatus);

        /// <summary>The player does not want it any more.</summary>
        public async Task<PurchaseFlowResult> HandleForceCloseAsync(CancellationToken ct)
        {
            var answer = await CancelAsync(id, resource, logPrefix, over);
            if (answer.Success)
                return PurchaseFlowResult.Cancel;
            return answer.ErrorCodes.Contains((int)policy.AlreadyFinishedCancelCode) ? await EndAfterRefusalAsync() : Resolve(OrderStatus.Unknown);
        }

        /// <summary>Nobody can pay on a page that does not open.</summary>
        public async Task<PurchaseFlowResult> EndUnseenAsync(string reason)
        {
            Debug.LogWarning($"{logPrefix} Page of {id} not shown: {reason}");
            if (policy.UseExternalBrowser)
            {
                await CancelAsync(id, resource, logPrefix, over);
                return TransactionFlowResults.FailWithInfoScreen(LocalizationService.Get(LocKeys.Webview.CannotOpenBrowser));
            }

            // Inside the game the page itself has said so.
            var end = await HandleForceCloseAsync(over);
            return end == PurchaseFlowResult.Cancel ? end with { Reason = PurchaseFlowService.HandledError } : end;
        }

        // It was over before, well or badly; or it was cancelled, and only the answer to that had been lost.
        async Task<PurchaseFlowResult> EndAfterRefusalAsync()
        {
            await PollAsync(1, over);
            return LatestStatus switch
            {
                OrderStatus.Cancelled => PurchaseFlowResult.Cancel,
                OrderStatus.Done or OrderStatus.AwaitingApproval when policy.TellsEnd => TransactionFlowResults.SucceedWithInfoScreen(player, LocKeys.Shop.PaymentNotCancelled),
                // Where nobody can say more, it is too late to cancel and thus on its way.
                OrderStatus.Authorized or OrderStatus.Unknown => EndUnsettled(),
                _ => Resolve(LatestStatus),
            };
        }

        PurchaseFlowResult Resolve(OrderStatus status) => status switch
        {
            OrderStatus.Done or OrderStatus.AwaitingApproval => TransactionFlowResults.Succeed(player),
            OrderStatus.Cancelled => policy.TellsEnd ? Fail(LocKeys.Shop.PaymentCancelled) : PurchaseFlowResult.Cancel,
            _ when status.IsTerminal() => Fail(LocKeys.Shop.TransactionFailed),
            _ => policy.TellsEnd ? Fail(LocKeys.Shop.PaymentPending) : default,
        };

        PurchaseFlowResult Fail(string key)
        {
            var text = LocalizationService.Get(key);
            return policy.TellsEnd ? TransactionFlowResults.FailWithInfoScreen(text) : PurchaseFlowResult.Failure(text);
        }
    }
}
