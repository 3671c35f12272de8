namespace FenloLib.NavigationLayer;

/// <summary>The strategy of each kind of animation.</summary>
public static class PopupAnimator
{
    private static readonly NoAnimationStrategy None = new();
    private static readonly FadeAnimationStrategy Fade = new();
    private static readonly ScaleAnimationStrategy Scale = new();
    private static readonly SwipeAnimationStrategy Swipe = new();

    public static IPopupAnimationStrategy GetAnimation(PopupAnimations direction) => direction switch
    {
        PopupAnimations.None => None,
        PopupAnimations.Fade => Fade,
        PopupAnimations.Scale => Scale,
        PopupAnimations.ComeFromTop or PopupAnimations.ComeFromBot or PopupAnimations.ComeFromLeft or PopupAnimations.ComeFromRight => Swipe,
        _ => throw new ArgumentOutOfRangeException(nameof(direction), direction, null),
    };
}
