/*
 * Maps the phone store's calls under /store and hands each of them to PhoneStore, which keeps the
 * rules.
 */
using Practice.Hosted;
using Practice.Rules;

namespace Practice.Shop;

public static class PhoneStoreEndpoints
{
    sealed record PurchaseRequest(string ProductId, string AccountToken);

    public static void MapPhoneStore(this RouteGroupBuilder hosted)
    {
        var store = hosted.MapGroup("/store");

        // The price is finished text such as "$4.99", not cents as in the shop's list.
        store.MapGet("/products/{productId}", (string productId, HttpRequest request, PhoneStore phone) => phone.Find(productId) is { } pack
            ? new { productId, Title = Words.In(request.Headers.AcceptLanguage, pack.Title), Available = true, Price = Pack.InDollars(pack.Price) }
            : throw new Refusal(404, "There is no such product", status: StatusCodes.Status404NotFound));

        store.MapPost("/purchases", (PurchaseRequest request, Device device, PhoneStore phone) =>
            phone.Sell(device.Id, request.ProductId, request.AccountToken).Shown);

        store.MapGet("/purchases", (Device device, PhoneStore phone) => phone.Unfinished(device).Select(purchase => purchase.Shown));

        // An unknown or already finished transaction gets the same empty answer, so the app can
        // repeat the call.
        store.MapDelete("/purchases/{transactionId}", (string transactionId, Device device, PhoneStore phone) =>
        {
            phone.Finish(device, transactionId);
            return new { };
        });
    }
}
