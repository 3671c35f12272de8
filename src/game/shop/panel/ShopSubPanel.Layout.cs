/*
 * Builds the cover panel and puts the shop's view into its canvas group.
 */
namespace Game.Shop;

public sealed partial class ShopSubPanel
{
    ShopView view = null!;

    public static ShopSubPanel Create()
    {
        var panel = New<ShopSubPanel>(PopupKind.Cover);
        panel.view = ShopView.Create(panel.PanelCanvasGroup.Object);
        return panel;
    }
}
