/*
 * Builds the dialog with a gold, a blue and a close button. The colours belong to the buttons for
 * good, but which answer each gives is set anew by SetQuestion.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

public sealed partial class QuestionPanelView
{
    DialogPanel dialog = null!;
    Button yellowButton = null!, blueButton = null!;
    Label yellowButtonText = null!, blueButtonText = null!;

    public static QuestionPanelView Create()
    {
        var view = New<QuestionPanelView>(PopupKind.Dialog);
        view.dialog = DialogPanel.Create(view);
        view.yellowButton = view.dialog.AddAnswer(Tone.Gold, Alignment.LowerLeft);
        view.blueButton = view.dialog.AddAnswer(Tone.Blue, Alignment.LowerRight);
        // yellowAnswer is read at the click, so these handlers serve each new question: when it is
        // false, gold sends false and blue sends true.
        view.yellowButton.Clicked += () => view.OnClicked?.Invoke(view.yellowAnswer);
        view.blueButton.Clicked += () => view.OnClicked?.Invoke(!view.yellowAnswer);
        view.dialog.AddClose().Clicked += () => view.OnClicked?.Invoke(false);
        view.yellowButtonText = view.yellowButton.Object.InChildren<Label>()!;
        view.blueButtonText = view.blueButton.Object.InChildren<Label>()!;
        return view;
    }
}
