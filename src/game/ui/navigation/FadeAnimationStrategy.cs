/*
 * Fades panel and backdrop together, without moving them.
 */
namespace FenloLib.NavigationLayer;

internal sealed class FadeAnimationStrategy : IPopupAnimationStrategy
{
    public Task Show(float animationTiming, AnimationModel model)
    {
        // Another animation may have left the panel scaled or shifted.
        model.MainPanel.LocalScale = Vector3.One;
        model.MainPanel.AnchoredPosition = model.OgPosition;
        // Before Appear activates the popup, so the panel is not seen at full strength first.
        model.PanelCanvasGroup.Alpha = 0;
        model.Appear();
        model.PopUpAnimator.ScheduleEntranceSound(animationTiming);
        return Fade(1, animationTiming, model, model.EndShow);
    }

    public Task Hide(float animationTiming, AnimationModel model)
    {
        model.PopUpAnimator.ScheduleExitSound(animationTiming);
        // The controls stop at once, but the backdrop blocks touches until EndHide.
        model.PanelCanvasGroup.Interactable = false;
        return Fade(0, animationTiming, model, model.EndHide);
    }

    static Task Fade(float alpha, float animationTiming, AnimationModel model, Action completed)
    {
        model.BackgroundCanvasGroup.FadeTo(alpha, animationTiming, new() { RealTime = true });
        // Both fades last equally long, so waiting for this one is enough.
        return model.PanelCanvasGroup.FadeTo(alpha, animationTiming, new() { RealTime = true, Completed = completed }).End();
    }
}
