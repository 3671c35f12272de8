/*
 * Holds one popup's open state, its two animation kinds and the strategies that carry them out.
 * Initialise must run before Show, Hide or RestPosition, because it builds the model they use.
 * Show and Hide hand that model to a strategy, which calls back here to schedule the sound and to
 * read the slide's side. Open and Close only set flags, and those flags decide whether a sound is
 * due.
 */
namespace FenloLib.NavigationLayer;

/// <summary>Runs a popup's animations and their sounds.</summary>
public sealed class PopupPanelAnimator(
    Component owner,
    CanvasGroup backgroundCanvasGroup,
    CanvasGroup panelCanvasGroup,
    PopupAnimations showAnimation,
    PopupAnimations hideAnimation,
    bool playSound)
{
    IPopupAnimationStrategy inAnimationStrategy = PopupAnimator.GetAnimation(showAnimation);
    IPopupAnimationStrategy outAnimationStrategy = PopupAnimator.GetAnimation(hideAnimation);
    AnimationModel animationModel;
    bool wasOpen;

    public SceneObject Object => owner.Object;

    public bool IsOpen { get; private set; }

    public PopupAnimations ShowAnimation { get; private set; } = showAnimation;

    public PopupAnimations HideAnimation { get; private set; } = hideAnimation;

    public Vector2 RestPosition => animationModel.OgPosition;

    /// <param name="restPosition">Where the panel belongs; by default where it stands now.</param>
    public void Initialise(Vector2? restPosition)
    {
        var panel = panelCanvasGroup.Transform;
        // The rest position is fixed here, so without an argument the panel must stand in its
        // place now; later slides start from it or return to it.
        animationModel = new AnimationModel(
            panel, backgroundCanvasGroup.Transform, restPosition ?? panel.AnchoredPosition, panelCanvasGroup, backgroundCanvasGroup, this);
    }

    public void SetShowDirection(PopupAnimations direction)
    {
        // The lookup comes first, so an undefined kind throws before anything changes. Strategy
        // and property must change together, since a slide reads its side from the property.
        inAnimationStrategy = PopupAnimator.GetAnimation(direction);
        ShowAnimation = direction;
    }

    public void SetHideDirection(PopupAnimations direction)
    {
        outAnimationStrategy = PopupAnimator.GetAnimation(direction);
        HideAnimation = direction;
    }

    /// <summary>Counts as open from here on, before anything is seen.</summary>
    public void Open() => (wasOpen, IsOpen) = (IsOpen, true);

    public void Close() => IsOpen = false;

    public Task Show(float timing) => inAnimationStrategy.Show(timing, animationModel);

    public Task Hide(float timing) => outAnimationStrategy.Hide(timing, animationModel);

    /// <summary>Stops a running animation where it is.</summary>
    public void KillPanel()
    {
        // The panel last: whoever waits for it goes on in here, and may start the next animation.
        Tween.StopAll(backgroundCanvasGroup);
        Tween.StopAll(backgroundCanvasGroup.Transform);
        Tween.StopAll(panelCanvasGroup);
        Tween.StopAll(panelCanvasGroup.Transform);
    }

    public void InvokeSound(bool show)
    {
        if (playSound)
            PlayPopupSound(show ? ShowAnimation : HideAnimation, show);
    }

    /// <summary>Half-way through the animation, unless the popup was open already.</summary>
    public void ScheduleEntranceSound(float timing)
    {
        // A second Open without a Close between them sets wasOpen, and the entrance stays silent.
        // A timing of 0.4 puts the sound at 0.2.
        if (!wasOpen)
            Tween.After(timing / 2, () => InvokeSound(true), new() { RealTime = true, Owner = owner });
    }

    public void ScheduleExitSound(float timing)
    {
        // Checked when the hide starts, so a Close before Hide leaves the exit silent.
        if (IsOpen)
            Tween.After(timing / 2, () => InvokeSound(false), new() { RealTime = true, Owner = owner });
    }

    static void PlayPopupSound(PopupAnimations kind, bool entrance)
    {
        switch (kind)
        {
            case PopupAnimations.None:
                break;
            case PopupAnimations.Fade:
                GameAudioManager.PlayFadeSound(entrance);
                break;
            case PopupAnimations.Scale:
                GameAudioManager.PlayScaleSound(entrance);
                break;
            // The four slides end up here and share one sound.
            default:
                GameAudioManager.PlaySlideSound(entrance);
                break;
        }
    }
}
