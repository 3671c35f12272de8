namespace Game.Shop;

public sealed partial class ShopSubPanel : MenuSubPanel
{
    public override string BusinessName => "Shop";

    public override int Priority => 10;

    public override string Icon => "shop";

    public override string TitleLocale => LocKeys.Shop.MenuTabShop;

    /// <summary>Scrolls to a section; there is none to scroll to yet.</summary>
    public void ForceJump(StoreItemType item)
    {
    }
}
