/*
 * What PopupController uses to ask a yes or no question; highlight and place of the answers are
 * chosen separately.
 */
namespace FenloLib.NavigationLayer.PopupManager.Abstraction;

public interface IQuestionPanelView
{
    /// <summary>True for yes.</summary>
    event Action<bool>? OnClicked;

    IGenericPopup Popup { get; }

    void SetQuestion(string? title, string question, bool highlightYes, bool yesIsLeft, string yes, string no);

    void Initialise();
}
