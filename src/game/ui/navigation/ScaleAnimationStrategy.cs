/*
 * Animates a popup by scaling its panel in two steps while the background fades beside it. Show
 * and Hide prepare the model, start the fade, schedule the sound and then share Bounce, which
 * differs only in its end scale and its final callback. The returned task follows the bounce, not
 * the fade.
 */
namespace FenloLib.NavigationLayer;

/// <summary>The panel grows a little too large and settles; it leaves the same way.</summary>
internal sealed class ScaleAnimationStrategy : IPopupAnimationStrategy
{
    const float LargestScale = 1.1f, GrowPortion = 0.66f, SettlePortion = 0.33f;

    public Task Show(float animationTiming, AnimationModel model)
    {
        model.MainPanel.AnchoredPosition = model.OgPosition;
        model.PanelCanvasGroup.Alpha = 1;
        model.Appear();
        model.PopUpAnimator.ScheduleEntranceSound(animationTiming);
        model.BackgroundCanvasGroup.FadeTo(1, animationTiming, new() { RealTime = true });
        return Bounce(1, animationTiming, model, model.EndShow);
    }

    public Task Hide(float animationTiming, AnimationModel model)
    {
        // Input is cut off before the motion starts, so a leaving popup takes no more clicks.
        model.PanelCanvasGroup.Interactable = false;
        model.BackgroundCanvasGroup.FadeTo(0, animationTiming, new() { RealTime = true });
        model.PopUpAnimator.ScheduleExitSound(animationTiming);
        return Bounce(0, animationTiming, model, model.EndHide);
    }

    /// <summary>
    /// No starting scale is set, so the first step runs from the scale the panel has. With a timing
    /// of 0.4 it takes 0.264 to reach 1.1, then 0.132 to reach the end scale.
    /// </summary>
    static Task Bounce(float endScale, float animationTiming, AnimationModel model, Action completed)
    {
        var panel = model.MainPanel;
        return Tween.Sequence(
            steps => steps
                .Append(() => panel.ScaleTo(LargestScale, GrowPortion * animationTiming))
                .Append(() => panel.ScaleTo(endScale, SettlePortion * animationTiming)),
            new() { RealTime = true, Target = panel, Completed = completed }).End();
    }
}
