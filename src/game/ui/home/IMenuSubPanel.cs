using FenloLib.NavigationLayer;

namespace Game.MainMenu;

/// <summary>One of the panels between which the home screen switches.</summary>
public interface IMenuSubPanel : IGenericPopup
{
    /// <summary>Its place from left to right.</summary>
    int Priority { get; }

    /// <summary>The drawing on its key of the bottom bar.</summary>
    string Icon { get; }

    /// <summary>The key of its title's text.</summary>
    string TitleLocale { get; }

    Task OnShow();

    Task OnClose();

    void ChangeInDirection(PopupAnimations direction);

    void ChangeOutDirection(PopupAnimations direction);
}
