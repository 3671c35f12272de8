/*
 * Maps an animation kind to one shared strategy object, which works for many popups at once
 * because strategies keep nothing between calls.
 */
namespace FenloLib.NavigationLayer;

/// <summary>The strategy of each kind of animation.</summary>
public static class PopupAnimator
{
    static readonly NoAnimationStrategy None = new();
    static readonly FadeAnimationStrategy Fade = new();
    static readonly ScaleAnimationStrategy Scale = new();
    static readonly SwipeAnimationStrategy Swipe = new();

    /// <summary>
    /// The four slides share one strategy, which reads the side from the popup's animator. An
    /// undefined value throws.
    /// </summary>
    public static IPopupAnimationStrategy GetAnimation(PopupAnimations direction) => direction switch
    {
        PopupAnimations.None => None,
        PopupAnimations.Fade => Fade,
        PopupAnimations.Scale => Scale,
        PopupAnimations.ComeFromTop or PopupAnimations.ComeFromBot or PopupAnimations.ComeFromLeft or PopupAnimations.ComeFromRight => Swipe,
        _ => throw new ArgumentOutOfRangeException(nameof(direction), direction, null),
    };
}
