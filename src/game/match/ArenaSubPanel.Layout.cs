using FenloLib.NavigationLayer;
using Game.Content;
using Game.Theme;

namespace Game.Match;

public sealed partial class ArenaSubPanel
{
    public static ArenaSubPanel Create()
    {
        var panel = New<ArenaSubPanel>(PopupKind.Cover);
        Build.Empty(panel.PanelCanvasGroup.Object, LocalizationService.Get(LocKeys.Arena.NoAvailableGames));
        return panel;
    }
}
