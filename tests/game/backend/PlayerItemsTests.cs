/*
 * Checks how PlayerItemsResource reads lists of items, which address it asks, and how it keeps the
 * names it meets in the ItemsModel. Three answers are queued in advance, so the calls for
 * inventory, borders and balance must come in that order.
 */
using Xunit;

namespace Game.Tests.Backend;

public class PlayerItemsTests
{
    [Fact]
    public void An_item_that_cannot_be_read_does_not_hide_the_others_and_the_latest_name_counts()
    {
        using var client = new TestClient();
        var neighbours = new Neighbours();
        var names = new ItemsModel();
        IPlayerItemsResource resource = new PlayerItemsResource(
            new RestServiceBuilder(client.Factory, neighbours, client.ConnectionIssues, new ResponseMessageProcessor(), neighbours, neighbours), names);
        // Of the five entries in the first answer, the one without an item, the null and the one
        // without a code are dropped. The case of a state doesn't matter, an unknown state reads
        // as Locked, and a missing quantity as 0.
        client.Line
            .Answers(200, """
                {"data": {"total": 9, "items": [
                  {"state": "UNLOCKED", "item": {"code": "FREEZE", "group": "booster"}},
                  {"state": "Unlocked", "quantity": 3}, null, {"quantity": 1, "item": {"group": "booster"}},
                  {"state": "some_day", "quantity": 250, "item": {"code": "GEMS", "name": "Stones"}}]}}
                """)
            .Answers(200, """{"data": {"total": 1, "items": [{"state": "comingSoon", "item": {"code": "GEMS", "name": "Gems"}}]}}""")
            .Answers(422, """{"data": null, "errors": [{"code": 1, "message": "no"}]}""");

        var page = TestClient.Run(() => resource.GetInventory(1, 100)).Data!;
        // The total is the server's 9, not the number of items that could be read.
        Assert.Equal(9, page.TotalCount);
        Assert.Equal([("FREEZE", 0, ItemState.Unlocked), ("GEMS", 250, ItemState.Locked)], page.AvailableItems.Select(item => (item.Code, item.Quantity, item.State)));
        Assert.Equal((null, "Stones"), (names.GetName("FREEZE"), names.GetName("GEMS")));
        Assert.EndsWith("/api/player/items?page=1&limit=100&order=ASC&sort=sortOrder&destination=inventory", client.Line.Sent[0].Url);

        Assert.Equal(ItemState.ComingSoon, TestClient.Run(() => resource.GetBorders(2, 20)).Data!.AvailableItems[0].State);
        Assert.EndsWith("page=2&limit=20&order=ASC&sort=sortOrder&destination=cosmetic&group=border", client.Line.Sent[1].Url);

        // A failed answer still carries an empty list instead of null, and the name learnt from
        // the second answer stays.
        var failed = TestClient.Run(() => resource.GetBalance(1, 100));
        Assert.False(failed.Success);
        Assert.Empty(failed.Data!.AvailableItems);
        Assert.Equal("Gems", names.GetName("GEMS"));
    }
}
