using System.Net;
using System.Text.Json;

namespace Fenlo.Store;

/// <summary>A product as the store names and prices it.</summary>
internal sealed record StoreProduct(string ProductId, string? Title, string Price, bool Available);

/// <param name="AccountToken">What the app gave as its order.</param>
/// <param name="Receipt">A text that holds JSON.</param>
internal sealed record StoreOrder(string TransactionId, string ProductId, string AccountToken, string Receipt)
{
    public PendingPurchaseInfo Purchase => new(TransactionId, ProductId, JsonElement.Parse(Receipt).GetProperty("Payload").GetString() ?? "");
}

/// <summary>The service behind the phone's store. Every call fails with an exception when there is no answer in time.</summary>
internal static class HostedStore
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    /// <summary>None when the store does not sell it.</summary>
    public static async Task<StoreProduct?> FindAsync(string productId)
    {
        try
        {
            return await CallAsync<StoreProduct>(HttpMethod.Get, $"products/{Uri.EscapeDataString(productId)}") is { Available: true } product ? product : null;
        }
        catch (HttpRequestException answer) when (answer.StatusCode == HttpStatusCode.NotFound)
        {
            return null;
        }
    }

    /// <summary>The player has paid. The store sells once for each order, however often it is asked.</summary>
    public static Task<StoreOrder> SellAsync(string productId, string accountToken) => CallAsync<StoreOrder>(HttpMethod.Post, "purchases", new { productId, accountToken });

    public static Task<StoreOrder[]> GetUnfinishedAsync() => CallAsync<StoreOrder[]>(HttpMethod.Get, "purchases");

    public static Task FinishAsync(string transactionId) => CallAsync<object>(HttpMethod.Delete, $"purchases/{transactionId}");

    static async Task<T> CallAsync<T>(HttpMethod method, string path, object? body = null)
    {
        using var limit = new CancellationTokenSource(Patience, Clock.Real);
        return await HostedConnection.CallAsync<T>(method, "store/" + path, body, limit.Token) ?? throw new HttpRequestException($"{path}: an empty answer");
    }
}
