/*
 * Follows a payment from the opening of its page to the result and to what the player is told. The
 * test class itself plays the transaction resource: its fields decide what the polls and the
 * cancel hear, and a test changes them while the payment runs. Pay starts the flow, Run lets time
 * pass, and Check compares the result and all messages. Deposits are paid in PaymentPage,
 * withdrawals in the web view panel, so they are left by page.Leave and by CloseWebViewPanel.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Shop;

public class PaymentGatewayTests : AppTest, IPgwTransactionResource
{
    readonly PaymentPage page = new();
    readonly List<string> heard = [];
    /// <summary>
    /// The next poll answers with status. Cancel replaces it by afterCancel, so a payment can turn
    /// out otherwise than the cancel wanted.
    /// </summary>
    OrderStatus status = OrderStatus.Pending, afterCancel;
    /// <summary>
    /// With isSilent an answer takes 1000 seconds, longer than any test runs; with
    /// isUnderMaintenance it comes but carries no status.
    /// </summary>
    bool isSilent, isUnderMaintenance, waitedVisibly;
    int cancels, refusal;

    /// <summary>
    /// Keeps each message in the order it is shown, so Check also notices one too many.
    /// </summary>
    public PaymentGatewayTests() => Mediator.Subscribe<ShowInfoExternal>(message => heard.Add(message.Info));

    [Theory]
    [InlineData(OrderStatus.Done, PurchaseResult.Success)]
    [InlineData(OrderStatus.AwaitingApproval, PurchaseResult.Success)]
    [InlineData(OrderStatus.Rejected, PurchaseResult.Failure, "shop_transaction_failed")]
    [InlineData(OrderStatus.Cancelled, PurchaseResult.Failure, "shop_payment_cancelled")]
    public void The_first_final_word_ends_it(OrderStatus last, PurchaseResult result, params string[] told)
    {
        var payment = Pay();
        // Pending is no final word, so the payment goes on. After the change, six seconds are
        // enough for a poll to hear of it.
        Run(3);
        Assert.False(payment.IsCompleted);
        status = last;
        Run(6);
        Check(payment, result, told);
        // The flow has closed the page itself; the player never left it.
        Assert.Null(page.Address);
    }

    /// <summary>
    /// Code 0 is a cancel that was accepted. After 1903 the status decides: Done is a success,
    /// Authorized is reported as pending. After 500 the outcome stays open, and the player hears
    /// that it is pending even though the status is Done.
    /// </summary>
    [Theory]
    [InlineData(0, OrderStatus.Cancelled, PurchaseResult.Cancelled)]
    [InlineData(1903, OrderStatus.Cancelled, PurchaseResult.Cancelled)]
    [InlineData(1903, OrderStatus.Done, PurchaseResult.Success, "shop_payment_not_cancelled")]
    [InlineData(1903, OrderStatus.Failed, PurchaseResult.Failure, "shop_transaction_failed")]
    [InlineData(1903, OrderStatus.Authorized, PurchaseResult.Failure, "shop_payment_pending")]
    [InlineData(500, OrderStatus.Done, PurchaseResult.Failure, "shop_payment_pending")]
    public void A_refused_cancel_says_nothing_of_the_payment(int code, OrderStatus becomes, PurchaseResult result, params string[] told)
    {
        (refusal, afterCancel) = (code, becomes);
        var payment = Pay();
        Run(1);
        page.Leave();
        Run(1);
        SayYes();
        Run(0.5f);
        Check(payment, result, told);
        // The spinner was open while the cancel was under way and is gone once the payment has
        // ended.
        Assert.Equal((true, false), (waitedVisibly, Scene.FindFirst<LoadingSpinner>()!.IsOpen));
    }

    /// <summary>
    /// Authorized is enough to spare the player the question. Under maintenance no status is heard
    /// at all, and that must not lead to a cancel either. Nor may an order that took 15 seconds
    /// before its page opened.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(false, 15)]
    public void Who_leaves_after_paying_is_not_asked_and_hears_that_it_takes_a_while(bool beforeMaintenance, float orderSeconds)
    {
        (status, isUnderMaintenance) = (OrderStatus.Authorized, beforeMaintenance);
        var payment = Pay(orderSeconds: orderSeconds);
        Run(orderSeconds + 1);
        page.Leave();
        Run(20);
        Check(payment, PurchaseResult.Failure, "shop_payment_pending");
        Assert.Equal(0, cancels);
    }

    [Fact]
    public void However_dead_the_line_whoever_is_back_is_asked_soon()
    {
        Pay().Forget();
        Run(30);
        isSilent = true;
        page.Leave();
        // The polls hang from here on, so the question has to come by a time limit and not by an
        // answer.
        Run(21);
        Assert.True(Scene.FindFirst<QuestionPanelView>()!.IsOpen);
        // Ends the payment that still waits, as its token lasts until sign-out.
        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
    }

    [Fact]
    public void What_was_known_last_counts_while_the_next_answer_takes_its_time()
    {
        OpenWebViewPanel opened = default;
        Mediator.Subscribe<OpenWebViewPanel>(message => opened = message);
        status = OrderStatus.Authorized;
        var payment = Pay(PgwFlowPolicy.Withdrawal);
        Run(1);
        isSilent = true;
        Run(2);
        // The latest poll hangs, so the condition must answer from the Authorized heard before it:
        // already completed, and true, which lets the page close without a question.
        Assert.True(opened.UserCloseCondition!(default) is { IsCompletedSuccessfully: true, Result: true });
        Mediator.Raise(new CloseWebViewPanel());
        // For a withdrawal Authorized counts as success, whereas a deposit left in that state is
        // reported as pending.
        Run(30);
        Check(payment, PurchaseResult.Success);
        Assert.Equal(0, cancels);
    }

    [Fact]
    public void Who_leaves_his_withdrawal_during_maintenance_has_cancelled_it_all_the_same()
    {
        isUnderMaintenance = true;
        var payment = Pay(PgwFlowPolicy.Withdrawal);
        Run(2);
        isUnderMaintenance = false;
        // Raised directly, this closes the page without the question that a tap on i-close brings.
        // No status has been heard by then, so the cancel is sent.
        Mediator.Raise(new CloseWebViewPanel());
        Run(1);
        Check(payment, PurchaseResult.Cancelled);
        Assert.Equal(1, cancels);
    }

    [Fact]
    public void The_question_whether_to_cancel_ends_with_the_page()
    {
        var payment = Pay(PgwFlowPolicy.Withdrawal);
        Run(1);
        TestInput.Tap(Scene.FindFirst<WebViewPanel>()!.Object.AllInChildren<Button>().Single(button => button.Name == "i-close"));
        Run(0.5f);
        Assert.True(Scene.FindFirst<QuestionPanelView>()!.IsOpen);
        // The final word comes while the question is still open. It must close the question and
        // win over whatever might have been answered.
        status = OrderStatus.Done;
        Run(6);
        Assert.False(Scene.FindFirst<QuestionPanelView>()!.IsOpen);
        Check(payment, PurchaseResult.Success);
    }

    [Theory]
    [InlineData("POST /api/orders")]
    [InlineData("POST /api/withdrawals")]
    public void An_order_on_its_way_ends_with_the_session(string call)
    {
        var order = App.BackEnd.Hangs(call);
        var pack = new ShopBundleModel(new ShopBundleDto { Id = "cash-5" }, isDeposit: true);
        // Starts the flow that belongs to the call. A second start while the first hangs ends at
        // once and sends nothing, as the single request at the end shows.
        Task Order() => call.EndsWith("orders") ? Services.Resolve<IPurchaseFlowService>().Purchase(pack) : Services.Resolve<IWithdrawalFlowService>().Withdraw(2000);
        var first = Order();
        Run(0.5f);
        // One at a time.
        Assert.Equal((false, true), (first.IsCompleted, Order().IsCompletedSuccessfully));

        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Run(0.5f);
        Assert.Equal((true, false), (first.IsCompleted, Scene.FindFirst<LoadingSpinner>()!.IsOpen));
        // The answer arrives after the sign-out. It must open no page and say nothing, though it
        // is a proper order.
        order.SetResult(new { orderId = "late", withdrawalId = "late", status = "pending", storeType = "pgw", widgetUrl = "/pay" });
        Run(1);
        Assert.Equal((null, false), (page.Address, Scene.FindFirst<WebViewPanel>()!.IsOpen));
        Assert.Empty(heard);
        Assert.Single(App.BackEnd.Sent, sent => sent.Call == call);
    }

    [Fact]
    public void An_order_whose_page_does_not_open_is_cancelled()
    {
        // With a fault set, OpenUrl raises OpenFailed instead of opening. The order exists
        // already, hence the one cancel.
        page.Fault = "no browser";
        var payment = Pay();
        Run(1);
        Check(payment, PurchaseResult.Failure, "webview_cannot_open_browser");
        Assert.Equal(1, cancels);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    public void Page_and_cancel_end_with_the_session_and_nobody_hears_of_it(bool isWithdrawal, int cancelsOnTheirWay)
    {
        var payment = Pay(isWithdrawal ? PgwFlowPolicy.Withdrawal : PgwFlowPolicy.Deposit);
        Run(1);
        // Either the page is still open when the session ends, or the player has left it and the
        // cancel hangs. The sign-out itself sends no cancel, so the count stays at
        // cancelsOnTheirWay.
        if (cancelsOnTheirWay > 0)
        {
            page.Leave();
            Run(1);
            isSilent = true;
            if (isWithdrawal)
                Mediator.Raise(new CloseWebViewPanel());
            else
                SayYes();
            Run(1);
        }

        Mediator.Raise(new OpenLogOut(LogOutReason.SessionExpired));
        Run(0.5f);
        Assert.True(payment.IsCanceled);
        // Leaves time for a late message or question, of which there must be none.
        Run(10);
        Assert.Empty(heard);
        Assert.Equal((cancelsOnTheirWay, null, false, false), (cancels, page.Address, Scene.FindFirst<WebViewPanel>()!.IsOpen, Scene.FindFirst<QuestionPanelView>()!.IsOpen));
    }

    /// <summary>
    /// Doubled slashes in the path become one and a missing first slash is added; what follows the
    /// question mark stays untouched.
    /// </summary>
    [Theory]
    [InlineData("/pay//x", "/pay/x")]
    [InlineData("pay/x?back=https://a//b", "/pay/x?back=https://a//b")]
    public void A_page_of_the_back_end_is_found_without_its_host(string widgetUrl, string path) =>
        Assert.Equal(FenloLib.Modules.AppDeclination.AppDeclinationManager.AppDeclination.ActiveUrl + path, OrderModel.PageAddressOf(widgetUrl));

    /// <summary>
    /// Field initialisers run before the base constructor, so page exists even if the app is built
    /// there.
    /// </summary>
    protected override void Configure(ContainerBuilder builder) => builder.RegisterInstance<IExternalBrowserSession>(page);

    async Task<Response<OrderStatus>> IPgwTransactionResource.GetStatus(string id, CancellationToken token)
    {
        await Wait.RealSeconds(isSilent ? 1000 : 0.2, token);
        return isUnderMaintenance ? Response<OrderStatus>.Handled : new(status, success: true);
    }

    async Task<Response> IPgwTransactionResource.Cancel(string id, CancellationToken token)
    {
        cancels++;
        waitedVisibly = Scene.FindFirst<LoadingSpinner>()!.IsOpen;
        // Set before the wait, so that a cancel whose answer hangs has taken effect all the same.
        status = afterCancel;
        await Wait.RealSeconds(isSilent ? 1000 : 0, token);
        return new(refusal == 0 ? [] : [new ErrorDto { BusinessCode = refusal }]);
    }

    static void SayYes() =>
        TestInput.Tap(Scene.FindFirst<QuestionPanelView>()!.Object.AllInChildren<Button>().First(button => button.Object.InChildren<Label>()?.Text == "YES"));

    // Under the spinner, as whatever is paid.
    async Task<PurchaseFlowResult> Pay(PgwFlowPolicy? policy = null, float orderSeconds = 0)
    {
        // An async method runs in its caller up to the first await, so this half second has passed
        // before Pay returns.
        Run(0.5f);
        using var spinner = LoadingScreen.Show();
        await Wait.RealSeconds(orderSeconds);
        return await new PgwTransactionStrategy(Services.Resolve<IPlayerManager>(), Services.Resolve<IPopupController>(), policy ?? PgwFlowPolicy.Deposit, page)
            .Execute("order", "http://127.0.0.1/pay", this, "[Test]", LocKeys.Order.CancelDeposit, LocKeys.Order.CancelDepositQuestion, new UntilSignOut().Token);
    }

    void Check(Task<PurchaseFlowResult> payment, PurchaseResult result, params string[] told)
    {
        // Asked first, because Result on an unfinished task would block the thread that drives the
        // loop.
        Assert.True(payment.IsCompletedSuccessfully);
        Assert.Equal(result, payment.Result.Result);
        // Compares the whole list: with no keys given, nothing at all may have been said.
        Assert.Equal(told.Select(key => LocalizationService.Get(key)), heard);
    }
}
