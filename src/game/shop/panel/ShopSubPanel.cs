/*
 * Gives the shop its place in the menu: showing the panel opens the controller, closing it closes
 * the controller, and jumps go straight to the view.
 */
namespace Game.Shop;

/// <summary>Everything for sale.</summary>
public sealed partial class ShopSubPanel : MenuSubPanel
{
    [Inject] readonly ShopPanelController controller = null!;
    [Inject] readonly IShopAnalytics analytics = null!;

    public override string BusinessName => "Shop";

    public override int Priority => 10;

    public override string Icon => "shop";

    public override string TitleLocale => LocKeys.Shop.MenuTabShop;

    public override async Task OnShow()
    {
        // Opening first builds the cards from a model that is already loaded, before the base
        // class shows the panel.
        controller.Open();
        await base.OnShow();
        analytics.Track_ShopOpen();
    }

    public override Task OnClose()
    {
        controller.Close();
        return base.OnClose();
    }

    /// <summary>Scrolls to a section.</summary>
    public void ForceJump(StoreItemType item) => view.JumpTo(item);
}
