/*
 * Opens the player's bag in the running sample app and reads the labels in its rows. Each test
 * scripts the answer to the items call where it matters, opens the bag by a tap or by the
 * OpenInventory event, and runs the loop so that the answer can arrive. The panels are looked up
 * in the scene at each use.
 */
using Xunit;

namespace Game.Tests.Items;

public class InventoryTests : AppTest
{
    const string Call = "GET /api/player/items";

    static InventoryPanel Bag => Engine.Scene.FindFirst<InventoryPanel>()!;

    static bool IsSpinning => Engine.Scene.FindFirst<LoadingSpinner>()!.IsOpen;

    [Fact]
    public void The_bag_asks_anew_each_time_and_keeps_what_it_knows_when_the_back_end_fails()
    {
        Open<ArenaSubPanel>();
        App.BackEnd.Inventory(SampleBackEnd.Item("FREEZE", "Freeze_it", "Ice", "freeze", 2), SampleBackEnd.Item("TIME_OFF", null, "Time", "time-off", 1, "comingSoon"));
        TestInput.Tap(Engine.Scene.FindFirst<Marquee>()!.Bag);
        Run(1);
        // Underscores are shown as spaces. TIME_OFF has no name, so its code serves as one; as it
        // is still to come, it shows no count and has COMING SOON in place of SHOP.
        Assert.Equal(["2", "Freeze it", "Ice", "SHOP", "TIME OFF", "Time", "COMING SOON"], Texts());

        App.BackEnd.Inventory(SampleBackEnd.Item("FREEZE", "Freeze", "Ice", "freeze", 1, "locked"));
        OpenAgain();
        Assert.False(IsSpinning);
        // The new count and name are in, and "locked" makes no difference to the row.
        Assert.Equal(["1", "Freeze", "Ice", "SHOP"], Texts());

        App.BackEnd.Refuses(Call, ApplicationErrorType.Unknown);
        OpenAgain();
        Assert.True(Engine.Scene.FindFirst<InfoPanelView>()!.IsOpen);
        Assert.Equal(["1", "Freeze", "Ice", "SHOP"], Texts());
    }

    [Fact]
    public void Nobody_finds_the_former_players_things_in_his_bag()
    {
        var late = App.BackEnd.Hangs(Call);
        OpenAgain();
        Assert.True(IsSpinning);
        Mediator.Raise(new UserLoggedOut());
        // This answers the request made before the log-out, so its row must not get into the bag.
        late.SetResult(new { items = new[] { SampleBackEnd.Item("FREEZE", "Freeze", "Ice", "freeze", 2) }, total = 1 });
        Loop.StepUntil(() => !IsSpinning);
        Run(0.5f);
        Assert.Empty(Texts());
    }

    [Fact]
    public void A_bag_opened_again_does_not_wait_for_an_older_answer()
    {
        // This request stays open while the next one brings 3. When its 2 arrives last, it must
        // not replace the newer count.
        var old = App.BackEnd.Hangs(Call);
        OpenAgain();
        App.BackEnd.Inventory(SampleBackEnd.Item("FREEZE", "Freeze", "Ice", "freeze", 3));
        OpenAgain();
        Assert.False(IsSpinning);
        old.SetResult(new { items = new[] { SampleBackEnd.Item("FREEZE", "Freeze", "Ice", "freeze", 2) }, total = 1 });
        Run(0.5f);
        Assert.Equal("3", Texts().First());
    }

    [Fact]
    public void Shop_leads_to_the_shop()
    {
        Open<ArenaSubPanel>();
        OpenAgain();
        // No inventory is scripted here, so the test relies on the sample back end to supply at
        // least one row.
        TestInput.Tap(Bag.Object.InChildren<InventoryItem>()!.Object.InChildren<Button>()!);
        Run(1);
        Assert.False(Bag.IsOpen);
        Assert.True(Engine.Scene.FindFirst<ShopSubPanel>()!.IsOpen);
    }

    static void OpenAgain()
    {
        Mediator.Raise(new OpenInventory());
        Run(1);
    }

    /// <summary>
    /// Labels on inactive objects are left out, so only what the player can see is compared.
    /// </summary>
    static IEnumerable<string> Texts() => Bag.Object.AllInChildren<InventoryItem>().SelectMany(row => row.Object.AllInChildren<Label>())
        .Where(label => label.Object.IsActiveInScene).Select(label => label.Text);
}
