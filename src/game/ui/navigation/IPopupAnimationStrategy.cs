namespace FenloLib.NavigationLayer;

/// <summary>
/// One way for a popup to come and go. It keeps nothing between calls. Each motion is a single awaited tween whose end
/// does the rest, so a motion that is stopped changes nothing afterwards.
/// </summary>
public interface IPopupAnimationStrategy
{
    Task Show(float animationTiming, AnimationModel model);

    Task Hide(float animationTiming, AnimationModel model);
}
