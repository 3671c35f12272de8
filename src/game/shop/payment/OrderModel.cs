using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Game.Shop;

/// <summary>Who takes the money for an order.</summary>
public enum PaymentStoreType
{
    AppleStore = 0,
    GooglePlay = 1,

    /// <summary>The payment gateway, on a page of its own.</summary>
    Pgw = 2,
}

public sealed class OrderRequestDto
{
    public string ProductId { get; init; } = "";

    public string? OfferId { get; init; }
}

public sealed class OrderResponseDto
{
    [JsonProperty("orderId", Required = Required.Always)]
    public string OrderId { get; init; } = "";

    [JsonProperty("storeType", Required = Required.Always)]
    public string StoreType { get; init; } = "";

    public string? WidgetUrl { get; init; }

    public string? AppleProductId { get; init; }
}

/// <summary>An order that waits to be paid.</summary>
public sealed class OrderModel(OrderResponseDto dto)
{
    public string OrderId { get; } = dto.OrderId;

    public PaymentStoreType StoreType { get; } = dto.StoreType.ToLowerInvariant() switch
    {
        "apple_store" => PaymentStoreType.AppleStore,
        "google_play" => PaymentStoreType.GooglePlay,
        _ => PaymentStoreType.Pgw,
    };

    public string AppleProductId { get; } = dto.AppleProductId ?? "";

    /// <summary>The payment page; empty when there is none.</summary>
    public string PageAddress { get; } = PageAddressOf(dto.WidgetUrl);

    /// <summary>A page of the back end may be named without its host. Slashes are counted in the path only: a query may hold an address of its own.</summary>
    public static string PageAddressOf(string? widgetUrl)
    {
        if (string.IsNullOrEmpty(widgetUrl))
            return "";
        var address = widgetUrl.StartsWith("http", StringComparison.OrdinalIgnoreCase)
            ? widgetUrl
            : AppDeclinationManager.AppDeclination.ActiveUrl.TrimEnd('/') + "/" + widgetUrl.TrimStart('/');
        var query = address.IndexOfAny(['?', '#']) is >= 0 and var mark ? mark : address.Length;
        return Regex.Replace(address[..query], "(?<!:)//+", "/") + address[query..];
    }
}
