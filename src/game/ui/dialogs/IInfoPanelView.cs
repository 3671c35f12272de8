/*
 * What PopupController uses to fill an info dialog, open it and hear its click.
 */
namespace FenloLib.NavigationLayer.PopupManager.Abstraction;

public interface IInfoPanelView
{
    event Action? OnClicked;

    IGenericPopup Popup { get; }

    void Initialise();

    void SetMessage(string message, string? title, string? buttonText);
}
