/*
 * Builds a Cover popup that holds only a notice about features to come.
 */
namespace Game.Shop;

public sealed partial class ShopSubPanel
{
    public static ShopSubPanel Create()
    {
        var panel = New<ShopSubPanel>(PopupKind.Cover);
        Build.Empty(panel.PanelCanvasGroup.Object, "").Says(LocKeys.Journey.MoreFeaturesSoon);
        return panel;
    }
}
