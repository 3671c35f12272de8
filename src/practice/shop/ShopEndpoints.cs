/*
 * Maps the shop's game calls: the list of packs, placing, watching and cancelling an order, and
 * showing a receipt. An order leads either to a payment page or, if its pack has a store product,
 * to the phone's store, whose receipt then comes back here. The rules for orders lie in Orders and
 * PhoneStore; the routes only shape the answers.
 */
using Practice.Levels;
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;

namespace Practice.Shop;

public static class ShopEndpoints
{
    sealed record OrderRequest(string ProductId, string? OfferId = null);

    sealed record Receipt(string JwsRepresentation);

    public static void MapShop(this RouteGroupBuilder game)
    {
        // Without a filter each section is compared with its own type and so passes; a filter
        // names one type, in upper or lower case. Gems are left out even when asked for. PageQuery
        // supplies the shape with Items and Total.
        game.MapGet("/api/shop", (Player player, ShopCatalogue shop, PictureFiles pictures, TimeProvider clock, string? sections) => new PageQuery(1, 100).Of(
        [
            .. from section in shop.Sections
               where section.Type != "gems" && (sections ?? section.Type).Equals(section.Type, StringComparison.OrdinalIgnoreCase)
               let isLocked = section.Type == "booster" && Level.At(player.Xp).Number < Level.Boosters
               select new
               {
                   SectionType = char.ToUpperInvariant(section.Type[0]) + section.Type[1..],
                   Lock = isLocked ? new { UnlocksAtLevel = Level.Boosters } : null,
                   Items = section.Packs.Select((pack, place) => pack.Shown(pictures, place + 1, pack.EndAfter(clock.GetUtcNow()))),
               },
        ]));

        game.MapPost("/api/orders", (OrderRequest request, Player player, Orders orders, Site site) =>
        {
            var order = orders.Place(player, request.ProductId, request.OfferId);
            // Exactly one of WidgetUrl and AppleProductId is filled, depending on this value.
            var storeProduct = orders.PackOf(order.PackId).StoreProduct;
            return new
            {
                OrderId = order.Id,
                StoreType = storeProduct is null ? "pgw" : "apple_store",
                WidgetUrl = storeProduct is null ? $"{site.Address}/pay/{order.Id}" : null,
                AppleProductId = storeProduct,
            };
        });

        game.MapGet("/api/orders/{orderId}/status", (string orderId, Player player, Orders orders) =>
            new { OrderId = orderId, orders.Get(player, orderId).Status }).Caches(Caching.None);

        // Get comes first, so a stranger's order is refused as unknown. Cancel moves only pending
        // orders; a paid one ends in 1903.
        game.MapPost("/api/orders/{orderId}/cancel", (string orderId, Player player, Orders orders) =>
            orders.Cancel(orders.Get(player, orderId).Id) ? Answer.Ok : throw new Refusal(1903, "This order cannot be cancelled any more"));

        game.MapPost("/api/payments/apple/verify-receipt", (Receipt receipt, Player player, PhoneStore store) =>
        {
            // The status can be one set by the tester's switch, while the stored order is
            // unchanged.
            var order = store.Redeem(player, receipt.JwsRepresentation);
            return new { OrderId = order.Id, order.Status };
        });
    }
}
