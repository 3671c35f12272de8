/*
 * Sells one product at a time through the phone's store and keeps what was paid until
 * ConfirmPurchase is called. PurchaseAsync connects, looks the product up, shows the sheet and
 * then pays within a time limit; a payment that outlasts it runs on and is announced by
 * UnconfirmedPurchaseArrived. Purchases from an answer, the store's list or a hosted event all
 * pass through Keep into one dictionary. Initialise must have run for the events to be heard.
 */
using System.Text.Json;

namespace Fenlo.Store;

public sealed class StoreManager(CancellationToken ended) : IStoreService, IOnInitialise
{
    const double SlowPaymentSeconds = 20;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    // By transaction, in the order of arrival.
    readonly OrderedDictionary<string, PendingPurchaseInfo> unconfirmed = [];
    /// <summary>
    /// The latest fetch of unfinished orders; callers that come while it runs share it.
    /// </summary>
    Task<bool>? connection;
    /// <summary>
    /// True from the start of a purchase until its result is returned; a second call meanwhile gets
    /// Failed. After Unknown it is false again, although the old payment may still run.
    /// </summary>
    bool isSelling;

    public event Action? UnconfirmedPurchaseArrived;

    public void Initialise()
    {
        HostedEvents.Received += OnHostedEvent;
        ended.Register(() => HostedEvents.Received -= OnHostedEvent);
    }

    public Task InitializeAsync() => ConnectAsync();

    public async Task<PurchaseResult> PurchaseAsync(string productId, string appAccountToken, int timeoutMs, CancellationToken over)
    {
        if (isSelling)
            return new(PurchaseOutcome.Failed);
        isSelling = true;
        try
        {
            // The token ends only the waiting: a connection that others share goes on.
            if (!await ConnectAsync().WaitAsync(over) || await HostedStore.FindAsync(productId).WaitAsync(over) is not { } product)
            {
                Debug.LogWarning($"Product {productId} unavailable");
                return new(PurchaseOutcome.Failed);
            }

            over.ThrowIfCancellationRequested();
            var answer = await StoreSheet.AskAsync(product);
            return answer switch
            {
                StoreSheet.Answer.PayLater => new(PurchaseOutcome.Deferred),
                StoreSheet.Answer.Decline => new(PurchaseOutcome.Failed),
                StoreSheet.Answer.Cancel => new(PurchaseOutcome.Cancelled),
                _ => await PayAsync(productId, appAccountToken, answer == StoreSheet.Answer.PaySlowly, timeoutMs),
            };
        }
        catch (OperationCanceledException) when (over.IsCancellationRequested)
        {
            return new(PurchaseOutcome.Cancelled);
        }
        catch (Exception failure)
        {
            // Before the player has paid: nothing is lost.
            Debug.LogError($"IAP PurchaseAsync error: {failure}");
            return new(PurchaseOutcome.Failed);
        }
        finally
        {
            isSelling = false;
        }
    }

    public void ConfirmPurchase(string transactionId)
    {
        // One that the store does not hear of is listed again the next time, and credited no second time.
        if (unconfirmed.Remove(transactionId))
            HostedStore.FinishAsync(transactionId).Forget();
    }

    public IReadOnlyList<PendingPurchaseInfo> GetUnconfirmedPurchases() => [.. unconfirmed.Values];

    async Task<PurchaseResult> PayAsync(string productId, string orderId, bool isSlow, int timeoutMs)
    {
        var payment = SellAsync(productId, orderId, isSlow);
        // With 15000 ms a slow payment, which starts only after 20 s, returns Unknown at 15 s and
        // is announced once sold; with 30000 ms it can still succeed. WhenAny does not throw when
        // ended cancels the delay, so that too gives Unknown.
        await Task.WhenAny(payment, Task.Delay(TimeSpan.FromMilliseconds(timeoutMs), Clock.Real, ended));
        if (payment.IsCompletedSuccessfully)
            return payment.Result is { } purchase ? new(PurchaseOutcome.Succeeded, purchase) : new(PurchaseOutcome.Failed);
        TellWhenPaidAsync(payment).Forget();
        return new(PurchaseOutcome.Unknown);
    }

    async Task TellWhenPaidAsync(Task<PendingPurchaseInfo?> payment)
    {
        if (await payment is not null)
            UnconfirmedPurchaseArrived?.Invoke();
    }

    /// <summary>Ends only when it is certain whether the player has paid; none when he has not.</summary>
    async Task<PendingPurchaseInfo?> SellAsync(string productId, string orderId, bool isSlow)
    {
        if (isSlow)
            await Wait.RealSeconds(SlowPaymentSeconds, ended);
        try
        {
            return Keep(await HostedStore.SellAsync(productId, orderId));
        }
        catch (Exception lost)
        {
            Debug.LogWarning($"The store has not said whether {productId} was paid: {lost.Message}");
        }

        // The lost answer leaves open whether the store sold, so its list decides: the order there
        // means paid, a list without it means not paid. A failed request is no answer and is
        // repeated after 2 s until ended is cancelled.
        while (true)
        {
            try
            {
                // Found by the order, since the transaction id never arrived.
                var sold = (await HostedStore.GetUnfinishedAsync()).FirstOrDefault(order => order.AccountToken == orderId);
                return sold is null ? null : Keep(sold);
            }
            catch (Exception)
            {
                await Task.Delay(Pause, Clock.Real, ended);
            }
        }
    }

    // Asked anew each time: what the player pays later may come while the store cannot tell of it.
    Task<bool> ConnectAsync() => connection is { IsCompleted: false } ? connection : connection = FetchUnconfirmedAsync();

    async Task<bool> FetchUnconfirmedAsync()
    {
        try
        {
            foreach (var order in await HostedStore.GetUnfinishedAsync())
                Keep(order);
            return true;
        }
        catch (Exception failure)
        {
            Debug.LogWarning($"IAP init error: {failure.Message}");
            return false;
        }
    }

    /// <summary>
    /// A transaction that comes twice replaces its entry and keeps its place, so it is listed once.
    /// </summary>
    PendingPurchaseInfo Keep(StoreOrder order) => unconfirmed[order.TransactionId] = order.Purchase;

    void OnHostedEvent(string name, JsonElement content)
    {
        // Transactions already kept are skipped, so a repeated event makes no second announcement.
        if (name != "store-order" || content.Deserialize<StoreOrder>(JsonSerializerOptions.Web) is not { } order || unconfirmed.ContainsKey(order.TransactionId))
            return;
        Keep(order);
        Debug.LogInfo($"IAP retained orphan transaction {order.TransactionId} ({order.ProductId}) for reconciliation");
        UnconfirmedPurchaseArrived?.Invoke();
    }
}
