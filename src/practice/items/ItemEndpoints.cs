/*
 * Maps two lists: the items with what the player has of each, and the public icons of rewards. The
 * first joins the catalogue with the quantities in the Wallet, filters and sorts, asks Wardrobe
 * for the state of each item and leaves the paging to PageQuery.
 */
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;

namespace Practice.Items;

public static class ItemEndpoints
{
    sealed record Owned(Item Item, int Quantity);

    public static void MapItems(this RouteGroupBuilder game)
    {
        game.MapGet("/api/player/items", (
            [AsParameters] PageQuery page, Player player, ItemCatalogue items, Wardrobe wardrobe, Wallet wallet, PictureFiles pictures,
            string? destination, string? group, string sort = "sortOrder", string order = "ASC") =>
        {
            // Fetched once for the whole list. Items that are missing here are listed with a
            // quantity of 0, not left out.
            var quantities = wallet.All(player.Id);
            // A filter that is not given is replaced by the item's own value, which equals itself,
            // so every item passes.
            var owned = items.All
                .Where(item => (destination ?? item.Destination) == item.Destination && (group ?? item.Group) == item.Group)
                .Select(item => new Owned(item, quantities.GetValueOrDefault(item.Code)));
            // Only "DESC" in capitals turns the order round; any other word sorts upwards.
            return page.Of([.. Sorted(owned, sort, order == "DESC").Select(one => new
            {
                one.Quantity,
                State = wardrobe.State(player, one.Item, one.Quantity),
                Item = new
                {
                    one.Item.Code,
                    one.Item.Group,
                    one.Item.Name,
                    one.Item.Description,
                    IconPath = pictures.Address(one.Item.Picture),
                    Assets = Array.Empty<object>(),
                    one.Item.Destination,
                    one.Item.Consumable,
                    SortOrder = items.Place(one.Item),
                },
            })]);
        });

        // Cosmetic items appear only if they are earned. Nothing here depends on a player, which
        // is what allows the shared cache.
        game.MapGet("/api/level/reward-icons", ([AsParameters] PageQuery page, ItemCatalogue items, PictureFiles pictures) => page.Of(
            [.. from item in items.All
                where item.Destination != "cosmetic" || item.Access == ItemAccess.Earned
                select new { item.Code, IconPath = pictures.Address(item.Picture), Assets = Array.Empty<object>() }]))
            .Public().Caches(Caching.Shared);
    }

    static IEnumerable<Owned> Sorted(IEnumerable<Owned> owned, string sort, bool descending)
    {
        var sorted = sort switch
        {
            "sortOrder" => owned,
            "code" => owned.OrderBy(one => one.Item.Code, StringComparer.Ordinal),
            "name" => owned.OrderBy(one => one.Item.Name, StringComparer.Ordinal),
            "quantity" => owned.OrderBy(one => one.Quantity),
            _ => throw Refusal.BadInput(),
        };
        // Equal items are turned round too: with quantities A 2, B 2, C 1 the order C, A, B
        // becomes B, A, C.
        return descending ? sorted.Reverse() : sorted;
    }
}
