/*
 * Fills the confirmation dialog that Create has built and reports its clicks. It does not close
 * itself: that is left to whoever listens to OnClicked.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>Something to confirm, or to leave by the close button.</summary>
public sealed partial class ConfirmationPanelView : GenericPopup, IConfirmationPanelView
{
    public event Action<bool>? OnClicked;

    public override string BusinessName => "ConfirmationPopup";

    public override Floor Floor => Floor.Dialogs;

    public IGenericPopup Popup => this;

    public void SetConfirmation(string title, string text, string confirm)
    {
        dialog.Title = title;
        // This also rebuilds the layout and refreshes the sheet's height.
        dialog.Message = text;
        confirmButtonText.Text = confirm;
    }
}
