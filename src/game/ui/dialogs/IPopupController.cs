namespace FenloLib.NavigationLayer.PopupManager.Abstraction;

/// <summary>
/// The standard dialogs. Every question is answered: one that is replaced by the next question, or closed in another
/// way than by its buttons, with no.
/// </summary>
public interface IPopupController
{
    /// <summary>Ends when the dialog stands, not when it is read. Without a title or button text it shows its own.</summary>
    Task ShowInfo(string text, string? title, string? button);

    /// <param name="highlightYes">Which answer is gold: the one we would give a friend.</param>
    Task<bool> ShowQuestion(string? questionTitle, string text, string yes, string no, bool highlightYes, bool yesIsLeft);

    Task<bool> ShowConfirmation(string title, string text, string confirm);

    /// <summary>Ends when the player has closed the dialog.</summary>
    Task ShowInfoAndWait(string text, string? title, string? button);
}
