/*
 * Builds the home screen's tree: the backdrop, three panels, the header and the bottom bar. The
 * panels become children here because OnReady finds them by searching the tree.
 */
namespace Game.MainMenu;

public sealed partial class MenuRotator
{
    const float BottomBarHeight = 214;

    MenuBottomBar bottomBar = null!;

    public static MenuRotator Create()
    {
        var home = New<MenuRotator>(PopupKind.Cover);
        var screen = home.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        Place(ShopSubPanel.Create());
        var arena = ArenaSubPanel.Create();
        Place(arena);
        Place(JourneySubPanel.Create());
        arena.MenuTopBackground = MenuTopBackground.Create(screen);
        home.MenuTopHeader = MenuTopHeader.Create(screen, canBeClosed: false);
        home.bottomBar = MenuBottomBar.Create(screen);
        return home;

        void Place(MenuSubPanel panel)
        {
            // Leaves the folded header's height free above the panel and the bar's 214 below it.
            panel.Transform.SetParent(screen.Transform, keepPlace: false);
            panel.Fill(0, MenuTopBackground.FoldedHeight, 0, BottomBarHeight);
        }
    }
}
