using FenloLib.NavigationLayer;
using Game.Content;
using Game.Theme;

namespace Game.Shop;

public sealed partial class ShopSubPanel
{
    public static ShopSubPanel Create()
    {
        var panel = New<ShopSubPanel>(PopupKind.Cover);
        Build.Empty(panel.PanelCanvasGroup.Object, "").Localized(LocKeys.Journey.MoreFeaturesSoon);
        return panel;
    }
}
