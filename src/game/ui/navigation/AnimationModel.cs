namespace FenloLib.NavigationLayer;

/// <summary>What an animation moves and fades, and the steps that all of them share.</summary>
public readonly record struct AnimationModel(
    RectTransform MainPanel,
    RectTransform BackgroundPanel,
    Vector2 OgPosition,
    CanvasGroup PanelCanvasGroup,
    CanvasGroup BackgroundCanvasGroup,
    PopupPanelAnimator PopUpAnimator)
{
    /// <summary>Stands in the way of touches from the start; the controls answer when the animation is over.</summary>
    public void Appear()
    {
        // One that comes back while it leaves is still seen: its backdrop must not flash.
        if (!PopUpAnimator.Object.IsActive)
            BackgroundCanvasGroup.Alpha = 0;
        PanelCanvasGroup.Interactable = false;
        BackgroundCanvasGroup.Interactable = BackgroundCanvasGroup.BlocksTouches = true;
        PopUpAnimator.Object.IsActive = true;
    }

    public void EndShow() => PanelCanvasGroup.Interactable = true;

    public void EndHide()
    {
        BackgroundCanvasGroup.Interactable = BackgroundCanvasGroup.BlocksTouches = false;
        PopUpAnimator.Object.IsActive = false;
    }
}
