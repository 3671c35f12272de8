/*
 * Builds the loading bar's objects in code and hands them to the fields that the rest of the class
 * fades, resizes and relabels.
 */
namespace Game.Session;

public sealed partial class LoadingBarView
{
    const float xMinSize = 56, xMaxSize = 652;

    CanvasGroup loadingBar = null!, light = null!;
    RectTransform progressBarRect = null!;
    Label loadingText = null!;

    internal static LoadingBarView New(SceneObject parent)
    {
        var bar = Build.Box(parent, Boxes.LoadingTrack(), "Loading bar").At(0, 158, 668, 72, Alignment.LowerCenter);
        bar.TakesTouches = false;
        return bar.Object.Add<LoadingBarView>(view =>
        {
            view.loadingBar = bar.Object.Add<CanvasGroup>();
            view.progressBarRect = Build.Box(bar.Object, Boxes.BarFill(false), "Fill").At(8, 8, xMinSize, 56).Transform;
            // With the pivot on the left edge a new width grows the fill to the right only; at 50
            // percent it is 56 + 0.5 * 596 = 354 wide.
            view.progressBarRect.SetPivot(new Vector2(0, 0.5f), true);
            view.light = Build.Box(view.progressBarRect.Object, Boxes.Flat(Palette.White), "Light").At(0, 0, 56, 56, Alignment.MiddleRight).Object.Add<CanvasGroup>();
            view.loadingText = Build.Text(bar.Object, "", TextStyles.Black(42).Outlined()).Fill(24, 0, 24);
        });
    }
}
