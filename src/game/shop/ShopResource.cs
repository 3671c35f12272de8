/*
 * Sends the shop's requests to the back end and turns the answers into models and order states.
 * Each call goes through one authorised REST service. Where data is converted, the new response is
 * built from the old one together with the converted value. Nothing is cached or repeated here.
 */
using System.Globalization;

namespace Game.Shop;

/// <summary>
/// Body of the verification request; the proof travels as the text it came in, without being
/// parsed.
/// </summary>
public sealed class AppleVerificationDto
{
    public string JwsRepresentation { get; init; } = "";
}

public interface IShopResource
{
    Task<Response<ShopModel>> GetShop(CancellationToken token = default);

    /// <param name="offerId">When the pack belongs to an offer.</param>
    Task<Response<OrderModel>> MakeOrder(string packId, string? offerId, CancellationToken token = default);

    /// <summary>Shows the proof of a purchase in the phone's store; answers the state of its order.</summary>
    Task<Response<OrderStatus>> VerifyReceipt(string jws, CancellationToken token = default);

    Task<Response<OutOfBalanceOptionsModel>> GetOutOfBalanceOptions(string? gameConfigId, int stake, CancellationToken token = default);

    Task<Response<OrderStatus>> GetOrderStatus(string orderId, CancellationToken token = default);

    Task<Response> CancelOrder(string orderId, CancellationToken token = default);
}

public sealed class ShopResource(IRestServiceBuilder builder) : IShopResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    public async Task<Response<ShopModel>> GetShop(CancellationToken token)
    {
        var response = await rest.Get<PageResponseDto<ShopSectionDto>>("/api/shop", token: token);
        // The model is built even when Data is null, so ShopModel has to accept null. MakeOrder
        // differs: without an order its data is null, and callers must check for that.
        return new(response, new ShopModel(response.Data));
    }

    public async Task<Response<OrderModel>> MakeOrder(string packId, string? offerId, CancellationToken token)
    {
        var response = await rest.Post<OrderResponseDto>("/api/orders", new OrderRequestDto { ProductId = packId, OfferId = offerId }, token: token);
        return new(response, response.Data is { } order ? new OrderModel(order) : null);
    }

    public async Task<Response<OrderStatus>> VerifyReceipt(string jws, CancellationToken token)
    {
        var response = await rest.Post<StatusResponseDto>("/api/payments/apple/verify-receipt", new AppleVerificationDto { JwsRepresentation = jws }, token: token);
        // FromString may read more than one word as Done, so the raw word is compared as well.
        // Only the exact, case-sensitive "done" passes as Done; another word read as Done becomes
        // Unknown, and the other states pass unchanged.
        var status = OrderStatusExtensions.FromString(response.Data?.Status);
        // The store forgets a purchase over "done", and over no other word.
        return new(response, status == OrderStatus.Done && response.Data?.Status != "done" ? OrderStatus.Unknown : status);
    }

    public async Task<Response<OutOfBalanceOptionsModel>> GetOutOfBalanceOptions(string? gameConfigId, int stake, CancellationToken token)
    {
        // The invariant culture keeps the number's form independent of the phone's language.
        var query = new Dictionary<string, string?> { ["stake"] = stake.ToString(CultureInfo.InvariantCulture) };
        var response = await rest.Get<OutOfBalanceOptionsResponseDto>($"/api/games/{gameConfigId}/deposit-options", query: query, token: token);
        return new(response, new OutOfBalanceOptionsModel(response.Data));
    }

    /// <summary>
    /// Unlike VerifyReceipt, this passes on Done for whatever word FromString reads that way.
    /// </summary>
    public async Task<Response<OrderStatus>> GetOrderStatus(string orderId, CancellationToken token)
    {
        var response = await rest.Get<StatusResponseDto>($"/api/orders/{orderId}/status", token: token);
        return new(response, OrderStatusExtensions.FromString(response.Data?.Status));
    }

    /// <summary>
    /// The return type hides the status in the answer; whoever needs the order's state asks
    /// GetOrderStatus.
    /// </summary>
    public async Task<Response> CancelOrder(string orderId, CancellationToken token) =>
        await rest.Post<StatusResponseDto>($"/api/orders/{orderId}/cancel", token: token);
}
