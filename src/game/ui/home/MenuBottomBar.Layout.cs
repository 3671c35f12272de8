/*
 * Creates the bar without keys; Initialise adds them later under the canvas group that locks them
 * all together.
 */
namespace Game.MainMenu;

public sealed partial class MenuBottomBar
{
    // Locks the keys without dulling them.
    CanvasGroup keys = null!;

    public static MenuBottomBar Create(SceneObject parent)
    {
        var bar = Build.Group(parent, "Bottom bar").Object.Add<MenuBottomBar>().Fill();
        bar.keys = bar.Object.Add<CanvasGroup>();
        return bar;
    }
}
