/*
 * Turns a transaction of the back end into the record that a history row shows. The constructor
 * replaces what is missing, and the parse methods turn text into enum values and Unix time. Text
 * that cannot be read ends as None or 0 instead of throwing, so one odd entry does not cost the
 * whole page.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Game.Profile;

public enum TransactionType
{
    /// <summary>
    /// Must stay the member with value 0, because Parse falls back to default.
    /// </summary>
    None,
    Deposit,
    Withdrawal,
}

public enum TransactionRequestStatus
{
    None,
    Pending,
    Approved,
    Denied,
    Failed,
}

public sealed class PlayerTransactionDto
{
    [JsonProperty("transaction_id")]
    public string? TransactionId { get; init; }

    [JsonProperty("transaction_type")]
    public string? TransactionType { get; init; }

    [JsonProperty("created_at")]
    public string? CreatedAt { get; init; }

    public int? Amount { get; init; }

    public string? Currency { get; init; }

    public string? Status { get; init; }
}

/// <summary>One deposit or withdrawal of the player, the amount in cents, the time in Unix milliseconds.</summary>
public sealed record PlayerTransactionModel
{
    /// <summary>
    /// Leaves the strings null, while the other constructor puts "" for a missing one.
    /// </summary>
    public PlayerTransactionModel()
    {
    }

    public PlayerTransactionModel(PlayerTransactionDto? dto)
    {
        TransactionId = dto?.TransactionId ?? "";
        TransactionType = ParseTransactionType(dto?.TransactionType);
        Timestamp = ParseCreatedAt(dto?.CreatedAt);
        Amount = dto?.Amount ?? 0;
        Currency = dto?.Currency ?? "";
        Status = ParseStatus(dto?.Status);
    }

    /// <summary>
    /// The properties make up the record's equality. APaginationHandler drops repeated items by it,
    /// and AHistoryItem.Show skips a redraw by it, so a changed status is drawn anew.
    /// </summary>
    public string? TransactionId { get; set; }
    public TransactionType TransactionType { get; set; }
    public long Timestamp { get; set; }
    public int Amount { get; set; }
    public string? Currency { get; set; }
    public TransactionRequestStatus Status { get; set; }

    /// <summary>
    /// "withdraw" is no member name and is matched by hand, so " Withdraw " gives Withdrawal. Other
    /// text must name a member, in upper or lower case.
    /// </summary>
    public static TransactionType ParseTransactionType(string? type) =>
        "withdraw".Equals(type?.Trim(), StringComparison.OrdinalIgnoreCase) ? TransactionType.Withdrawal : Parse<TransactionType>(type);

    public static TransactionRequestStatus ParseStatus(string? status) => Parse<TransactionRequestStatus>(status);

    /// <summary>
    /// "1970-01-01T00:00:01Z" gives 1000; null or unreadable text gives 0.
    /// </summary>
    public static long ParseCreatedAt(string? moment) =>
        DateTimeOffset.TryParse(moment, CultureInfo.InvariantCulture, out var parsed) ? parsed.ToUnixTimeMilliseconds() : 0;

    static T Parse<T>(string? name) where T : struct, Enum =>
        EnumParseUtil.TryParseDefined<T>(name, out var value, ignoreCase: true) ? value : default;
}
