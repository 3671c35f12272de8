/*
 * Moves the panel between its rest position and a point one background width or height away, while
 * the background fades. Show reads the side from the animator's ShowAnimation and Hide from its
 * HideAnimation, so one object serves all four slides. The returned task follows the panel's move,
 * whose completion ends the show or hide.
 */
namespace FenloLib.NavigationLayer;

/// <summary>The panel slides in from one side of the screen, or out to it.</summary>
internal sealed class SwipeAnimationStrategy : IPopupAnimationStrategy
{
    const float FadePortion = 0.7f;

    public Task Show(float animationTiming, AnimationModel model)
    {
        // Comes before the offset is worked out, since the distance is taken from this panel's
        // rect.
        model.BackgroundPanel.OffsetMin = model.BackgroundPanel.OffsetMax = Vector2.Zero;
        model.MainPanel.AnchoredPosition = model.OgPosition + CalculateOffset(model.PopUpAnimator.ShowAnimation, model);
        model.PanelCanvasGroup.Alpha = 1;
        model.Appear();
        model.BackgroundCanvasGroup.FadeTo(1, FadePortion * animationTiming, new() { RealTime = true });
        model.PopUpAnimator.ScheduleEntranceSound(animationTiming);
        return model.MainPanel.MoveTo(model.OgPosition, animationTiming, new() { RealTime = true, Completed = model.EndShow }).End();
    }

    public Task Hide(float animationTiming, AnimationModel model)
    {
        var offset = CalculateOffset(model.PopUpAnimator.HideAnimation, model);
        model.BackgroundPanel.OffsetMin = model.BackgroundPanel.OffsetMax = Vector2.Zero;
        // Position and alphas are set to the fully shown state first, so a popup caught halfway in
        // jumps to its place before it leaves.
        model.MainPanel.AnchoredPosition = model.OgPosition;
        model.PanelCanvasGroup.Interactable = false;
        model.BackgroundCanvasGroup.Alpha = model.PanelCanvasGroup.Alpha = 1;
        model.PopUpAnimator.Object.IsActive = true;
        // The delay makes fade and slide end together: with a timing of 0.4 the fade waits 0.12
        // and then runs for 0.28.
        model.BackgroundCanvasGroup.FadeTo(0, FadePortion * animationTiming, new() { RealTime = true, Delay = (1 - FadePortion) * animationTiming });
        model.PopUpAnimator.ScheduleExitSound(animationTiming);
        return model.MainPanel.MoveTo(model.OgPosition + offset, animationTiming, new() { RealTime = true, Completed = model.EndHide }).End();
    }

    /// <summary>
    /// For a background 1080 wide, ComeFromRight gives (1080, 0): the panel enters from there, or
    /// leaves to there. Kinds that are no slide give zero.
    /// </summary>
    static Vector2 CalculateOffset(PopupAnimations popupAnimation, AnimationModel model)
    {
        var size = model.BackgroundPanel.Rect.Size;
        return popupAnimation switch
        {
            PopupAnimations.ComeFromTop => new Vector2(0, size.Y),
            PopupAnimations.ComeFromBot => new Vector2(0, -size.Y),
            PopupAnimations.ComeFromLeft => new Vector2(-size.X, 0),
            PopupAnimations.ComeFromRight => new Vector2(size.X, 0),
            _ => Vector2.Zero,
        };
    }
}
