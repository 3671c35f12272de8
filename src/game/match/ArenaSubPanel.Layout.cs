/*
 * Builds the arena tab's objects in code: a filled group that holds the games and the network
 * bars, both kept in fields.
 */
using Engine;
using FenloLib.NavigationLayer;
using Game.Backend;
using Game.Theme;

namespace Game.MainMenu.Arena;

public sealed partial class ArenaSubPanel
{
    RectTransform content = null!;
    GamesCreatorView gamesView = null!;
    NetworkStatusView barsView = null!;

    public static ArenaSubPanel Create()
    {
        var panel = New<ArenaSubPanel>(PopupKind.Cover);
        panel.content = Build.Group(panel.PanelCanvasGroup.Object, "Arena");
        panel.content.FillParent();
        // Both views hang under the content group, so they move and resize with it.
        panel.gamesView = GamesCreatorView.Create(panel.content.Object);
        panel.barsView = NetworkStatusView.Create(panel.content.Object).At(-473, 65, Alignment.UpperCenter);
        return panel;
    }
}
