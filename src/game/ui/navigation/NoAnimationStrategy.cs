/*
 * Puts a popup straight into its final state and ends the motion within the same call, so the
 * returned task is already complete. It ignores the timing and schedules no sound.
 */
namespace FenloLib.NavigationLayer;

internal sealed class NoAnimationStrategy : IPopupAnimationStrategy
{
    public Task Show(float animationTiming, AnimationModel model)
    {
        model.Appear();
        Settle(model);
        model.EndShow();
        return Task.CompletedTask;
    }

    public Task Hide(float animationTiming, AnimationModel model)
    {
        // Full alpha and scale come back even while hiding, so a popup stopped halfway through
        // another motion leaves nothing half-done.
        Settle(model);
        model.PanelCanvasGroup.Interactable = false;
        model.EndHide();
        return Task.CompletedTask;
    }

    static void Settle(AnimationModel model)
    {
        model.MainPanel.AnchoredPosition = model.OgPosition;
        model.MainPanel.LocalScale = Vector3.One;
        model.PanelCanvasGroup.Alpha = model.BackgroundCanvasGroup.Alpha = 1;
    }
}
