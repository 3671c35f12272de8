namespace Game.Shop;

/// <summary>How far a deposit or withdrawal has come.</summary>
public enum OrderStatus
{
    Unknown = 0,
    Pending = 1,

    /// <summary>Paid, not yet credited: it can no longer be cancelled.</summary>
    Authorized = 2,

    Done = 3,
    Failed = 4,
    Expired = 5,
    Cancelled = 6,
    Refunded = 7,
    Rejected = 8,
    AwaitingApproval = 9,
}

public static class OrderStatusExtensions
{
    public static OrderStatus FromString(string? value) => value?.ToLowerInvariant() switch
    {
        "pending" => OrderStatus.Pending,
        "authorized" => OrderStatus.Authorized,
        "done" => OrderStatus.Done,
        "failed" => OrderStatus.Failed,
        "expired" => OrderStatus.Expired,
        "cancelled" => OrderStatus.Cancelled,
        "refunded" => OrderStatus.Refunded,
        "rejected" => OrderStatus.Rejected,
        "awaiting_approval" => OrderStatus.AwaitingApproval,
        _ => OrderStatus.Unknown,
    };

    /// <summary>Nothing will change any more that the player could wait for.</summary>
    public static bool IsTerminal(this OrderStatus status) => status >= OrderStatus.Done;
}
