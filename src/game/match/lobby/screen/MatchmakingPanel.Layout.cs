/*
 * Builds the lobby's popup: the backdrop first, then the matchmaking view on the same canvas.
 */
namespace Game.Match;

public sealed partial class MatchmakingPanel
{
    public static MatchmakingPanel Create()
    {
        var panel = New<MatchmakingPanel>(PopupKind.Cover);
        var screen = panel.PanelCanvasGroup.Object;
        Build.Backdrop(screen);
        MatchmakingView.Create(screen);
        return panel;
    }
}
