/*
 * Fills the question dialog and deals yes and no out to the gold and blue buttons: their texts,
 * their places and the answer they send have to change together.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>A question with two answers; the gold one is the one we would give a friend.</summary>
public sealed partial class QuestionPanelView : GenericPopup, IQuestionPanelView
{
    /// <summary>
    /// What the gold button answers; the blue one sends the opposite.
    /// </summary>
    bool yellowAnswer;

    public event Action<bool>? OnClicked;

    public override string BusinessName => "QuestionPopup";

    public override Floor Floor => Floor.Dialogs;

    public IGenericPopup Popup => this;

    public void SetQuestion(string? title, string question, bool highlightYes, bool yesIsLeft, string yes, string no)
    {
        dialog.Title = title;
        dialog.Message = question;
        yellowAnswer = highlightYes;
        yellowButtonText.Text = highlightYes ? yes : no;
        blueButtonText.Text = highlightYes ? no : yes;
        // With highlightYes and yesIsLeft both false, gold is no and yes belongs on the right, so
        // gold goes left.
        var yellowIsLeft = highlightYes == yesIsLeft;
        DialogPanel.Place(yellowButton, yellowIsLeft ? Alignment.LowerLeft : Alignment.LowerRight);
        DialogPanel.Place(blueButton, yellowIsLeft ? Alignment.LowerRight : Alignment.LowerLeft);
    }
}
