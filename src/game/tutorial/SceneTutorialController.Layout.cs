/*
 * Creates the popup with its flows and a holder of full size, in which the steps stand and from
 * which leftovers are cleared.
 */
namespace Game.Tutorial;

public sealed partial class SceneTutorialController
{
    RectTransform holder = null!;

    public static SceneTutorialController Create(params IReadOnlyList<TutorialFlow> flows)
    {
        var controller = New<SceneTutorialController>(PopupKind.Bare);
        controller.Flows = flows;
        controller.holder = Build.Group(controller.PanelCanvasGroup.Object, "Steps");
        controller.holder.FillParent();
        return controller;
    }
}
