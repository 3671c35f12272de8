using FenloLib.NavigationLayer;
using Game.Theme;

namespace Game.Matchmaking;

public sealed partial class MatchmakingPanel
{
    MatchmakingView view = null!;

    public static MatchmakingPanel Create()
    {
        var panel = New<MatchmakingPanel>(PopupKind.Cover);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        panel.view = MatchmakingView.Create(screen);
        return panel;
    }
}
