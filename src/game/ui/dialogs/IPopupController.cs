namespace FenloLib.NavigationLayer.PopupManager.Abstraction;

/// <summary>
/// The standard dialogs. Every question is answered: one that is replaced by the next question, or closed in another
/// way than by its buttons, with no. One that is left open below other screens comes back above them when it is used again.
/// </summary>
public interface IPopupController
{
    /// <summary>Ends when the dialog stands, not when it is read. Without a title or button text it shows its own.</summary>
    Task ShowInfo(string text, string? title, string? button);

    /// <param name="highlightYes">Which answer is gold: the one we would give a friend.</param>
    /// <param name="over">Closes the dialog, as a no, with what it is about.</param>
    Task<bool> ShowQuestion(string? questionTitle, string text, string yes, string no, bool highlightYes, bool yesIsLeft, CancellationToken over = default);

    Task<bool> ShowConfirmation(string title, string text, string confirm);

    /// <summary>Ends when the player has closed the dialog.</summary>
    /// <param name="over">Closes the dialog with what it is about.</param>
    Task ShowInfoAndWait(string text, string? title, string? button, CancellationToken over = default);
}

public static class YesOrNo
{
    /// <summary>A question about something that cannot be undone, so that the gold answer is no.</summary>
    public static Task<bool> AskYesOrNo(this IPopupController popups, string? titleKey, string textKey, bool yesIsLeft = false, CancellationToken over = default) => popups.ShowQuestion(
        titleKey is null ? null : LocalizationService.Get(titleKey), LocalizationService.Get(textKey),
        LocalizationService.Get(LocKeys.Popup.Yes), LocalizationService.Get(LocKeys.Popup.No), highlightYes: false, yesIsLeft, over);
}
