using Fenlo.Store;

namespace Game.Shop;

/// <summary>Sees to it that everything paid for reaches the player: also when the game was closed over it, or an answer was lost or late.</summary>
public interface IPurchaseRecoveryService
{
    /// <summary>Shows the back end the proof of a purchase; the store forgets one that is credited. Any other is shown again later.</summary>
    Task<Response<OrderStatus>> CreditAsync(PendingPurchaseInfo purchase);

    Task ReconcileAsync();
}

public sealed class PurchaseRecoveryService(IStoreService store, IShopResource shop, IPlayerManager player, CancellationToken ended) : IPurchaseRecoveryService, IOnStart
{
    readonly AsyncLock oneAtATime = new();

    public void Start()
    {
        store.UnconfirmedPurchaseArrived += OnPurchaseArrived;
        ended.Register(() => store.UnconfirmedPurchaseArrived -= OnPurchaseArrived);
        // The player comes home: from the start, a match, or another tab.
        Mediator.Subscribe<OpenMenuScreen>(_ =>
        {
            player.RefreshBalanceModel().Forget();
            ReconcileAsync().Forget();
        }, ended);
    }

    public async Task<Response<OrderStatus>> CreditAsync(PendingPurchaseInfo purchase)
    {
        // However long order and store have taken, who has paid gets his money now if that can be.
        var answer = await ShortWait.For(limit => shop.VerifyReceipt(purchase.ReceiptPayload, limit), ended, isLastWord: true);
        if (answer is { Success: true, Data: OrderStatus.Done })
            store.ConfirmPurchase(purchase.TransactionId);
        else
            Debug.LogError($"Purchase recovery: verify not done for tx={purchase.TransactionId} status={(answer.Success ? answer.Data : answer.ErrorMessage)}");
        return answer;
    }

    public async Task ReconcileAsync()
    {
        using var turn = await oneAtATime.Enter(ended);
        await store.InitializeAsync();
        var isCredited = false;
        foreach (var purchase in store.GetUnconfirmedPurchases().Where(purchase => purchase.ReceiptPayload.Length > 0))
            isCredited |= await CreditAsync(purchase) is { Success: true, Data: OrderStatus.Done };
        if (isCredited)
            await player.RefreshBalanceModel();
    }

    void OnPurchaseArrived()
    {
        // Without a player it waits for the next one.
        if (TokenStorage.HasAccessToken)
            ReconcileAsync().Forget();
    }
}
