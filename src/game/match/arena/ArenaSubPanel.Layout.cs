/*
 * Builds the arena tab; only the content group is kept, because OnLateFrame lowers its top edge
 * each frame to follow the folding band of offers.
 */
namespace Game.MainMenu.Arena;

public sealed partial class ArenaSubPanel
{
    RectTransform content = null!;

    public static ArenaSubPanel Create()
    {
        var panel = New<ArenaSubPanel>(PopupKind.Cover);
        panel.content = Build.Group(panel.PanelCanvasGroup.Object, "Arena");
        panel.content.FillParent();
        GamesCreatorView.Create(panel.content.Object);
        NetworkStatusView.Create(panel.content.Object).At(-473, 65, Alignment.UpperCenter);
        return panel;
    }
}
