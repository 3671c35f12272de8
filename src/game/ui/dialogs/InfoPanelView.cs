/*
 * Fills the info dialog that Create has built, with localised texts where the caller gives no
 * title or button text.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

/// <summary>A text to read, with one button.</summary>
public sealed partial class InfoPanelView : GenericPopup, IInfoPanelView
{
    public event Action? OnClicked;

    public override string BusinessName => "InfoPopup";

    public override Floor Floor => Floor.Dialogs;

    public IGenericPopup Popup => this;

    public void SetMessage(string message, string? title, string? buttonText)
    {
        // Only null brings the default: an empty title stays empty and hides the heading.
        dialog.Title = title ?? LocalizationService.Get(LocKeys.Popup.Info);
        dialog.Message = message;
        okButtonText.Text = buttonText ?? LocalizationService.Get(LocKeys.Popup.Okay);
    }
}
