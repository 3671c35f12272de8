/*
 * Runs three standard dialogs, each through its own DialogQuestion, which opens the popup and
 * holds the one pending answer. A request hands it an action that fills the view; the view's click
 * or the hiding of the popup then completes the task. Questions of different kinds do not replace
 * each other, but a second one of the same kind answers the first with no.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

public sealed class PopupController : IPopupController
{
    readonly IInfoPanelView info;
    readonly IQuestionPanelView question;
    readonly IConfirmationPanelView confirmation;
    readonly DialogQuestion infoRead, questionAnswer, confirmationAnswer;

    public PopupController(IInfoPanelView info, IQuestionPanelView question, IConfirmationPanelView confirmation, INavigationManager navigationManager, CancellationToken ended = default)
    {
        (this.info, this.question, this.confirmation) = (info, question, confirmation);
        infoRead = new(info.Popup, navigationManager);
        questionAnswer = new(question.Popup, navigationManager);
        confirmationAnswer = new(confirmation.Popup, navigationManager);
        // The info click carries no answer, so true stands in; ShowInfoAndWait only shows its
        // caller that the task has ended.
        info.OnClicked += () => infoRead.Clicked(true);
        question.OnClicked += questionAnswer.Clicked;
        confirmation.OnClicked += confirmationAnswer.Clicked;
        // The event names the popup that was hidden, and each DialogQuestion ignores a popup that
        // is not its own.
        foreach (var dialog in new[] { infoRead, questionAnswer, confirmationAnswer })
            navigationManager.OnPopupHidden += dialog.Hidden;
        Mediator.Subscribe<ShowInfoExternal>(message => ShowInfo(message.Info, message.Title, message.ButtonText).Forget(), ended);
    }

    public Task ShowInfo(string text, string? title, string? button) => infoRead.Show(() => info.SetMessage(text, title, button));

    public Task ShowInfoAndWait(string text, string? title, string? button, CancellationToken over = default) =>
        infoRead.Ask(() => info.SetMessage(text, title, button), over);

    public Task<bool> ShowQuestion(string? questionTitle, string text, string yes, string no, bool highlightYes, bool yesIsLeft, CancellationToken over = default) =>
        questionAnswer.Ask(() => question.SetQuestion(questionTitle, text, highlightYes, yesIsLeft, yes, no), over);

    /// <summary>
    /// No token can withdraw this question, so it waits for a click, a close or the next
    /// confirmation.
    /// </summary>
    public Task<bool> ShowConfirmation(string title, string text, string confirm) =>
        confirmationAnswer.Ask(() => confirmation.SetConfirmation(title, text, confirm), CancellationToken.None);
}
