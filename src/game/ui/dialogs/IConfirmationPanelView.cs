/*
 * What PopupController uses to fill a confirmation dialog, open it and hear its answer.
 */
namespace FenloLib.NavigationLayer.PopupManager.Abstraction;

public interface IConfirmationPanelView
{
    /// <summary>True for the confirm button.</summary>
    event Action<bool>? OnClicked;

    IGenericPopup Popup { get; }

    void SetConfirmation(string title, string text, string confirm);

    void Initialise();
}
