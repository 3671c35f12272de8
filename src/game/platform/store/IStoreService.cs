namespace Fenlo.Store;

/// <summary>How a purchase in the phone's store ended.</summary>
public enum PurchaseOutcome
{
    Succeeded = 0,

    /// <summary>Nothing was paid.</summary>
    Failed = 1,

    /// <summary>The player pays later, or somebody has to allow it first.</summary>
    Deferred = 2,

    Cancelled = 3,

    /// <summary>It may have been paid; if so, the purchase still comes.</summary>
    Unknown = 4,
}

/// <param name="Purchase">Only after a success.</param>
public readonly record struct PurchaseResult(PurchaseOutcome Outcome, PendingPurchaseInfo? Purchase = null);

/// <summary>Something paid for that the back end has not credited yet. The payload proves it.</summary>
public sealed record PendingPurchaseInfo(string TransactionId, string ProductId, string ReceiptPayload);

/// <summary>The way to the phone's store. What was bought there stays unconfirmed, over restarts too, until the app says that the player has it.</summary>
public interface IStoreService
{
    /// <summary>A purchase has come for which nobody waits.</summary>
    event Action? UnconfirmedPurchaseArrived;

    /// <summary>Connects to the store and learns what is still unconfirmed. Never fails: a store that is away is asked again the next time.</summary>
    Task InitializeAsync();

    /// <summary>One purchase at a time. The player may take as long as he likes over it.</summary>
    /// <param name="appAccountToken">The order that is paid with it.</param>
    /// <param name="timeoutMs">How long the store may take once the player has paid.</param>
    /// <param name="over">From then on no sheet opens; one that is open stays, since what is paid there is paid.</param>
    Task<PurchaseResult> PurchaseAsync(string productId, string appAccountToken, int timeoutMs, CancellationToken over = default);

    void ConfirmPurchase(string transactionId);

    IReadOnlyList<PendingPurchaseInfo> GetUnconfirmedPurchases();
}
