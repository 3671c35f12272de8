namespace FenloLib.NavigationLayer;

/// <summary>How a popup comes and goes; the slides name the side of the screen.</summary>
public enum PopupAnimations
{
    None = 0,
    Fade = 1,
    ComeFromTop = 2,
    ComeFromBot = 3,
    ComeFromLeft = 4,
    ComeFromRight = 5,
    Scale = 6,
}
