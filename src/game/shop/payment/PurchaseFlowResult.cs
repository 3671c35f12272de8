namespace Game.Shop;

public enum PurchaseResult
{
    /// <summary>Nobody has said yet.</summary>
    None = 0,

    Success = 1,
    Cancelled = 2,
    Failure = 3,
}

/// <summary>How a purchase, the purchase of an offer or a withdrawal ended. The player has read already what he must know.</summary>
/// <param name="Reason">Only after a failure or a cancel.</param>
public readonly record struct PurchaseFlowResult(PurchaseResult Result, string? Reason)
{
    public static PurchaseFlowResult Success => new(PurchaseResult.Success, null);

    public static PurchaseFlowResult Cancel => new(PurchaseResult.Cancelled, "Cancelled");

    public static PurchaseFlowResult Failure(string reason) => new(PurchaseResult.Failure, reason);
}
