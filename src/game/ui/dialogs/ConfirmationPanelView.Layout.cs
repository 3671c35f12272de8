/*
 * Builds the dialog with one gold button and a close button, whose clicks raise OnClicked with
 * true and false.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

public sealed partial class ConfirmationPanelView
{
    DialogPanel dialog = null!;
    Label confirmButtonText = null!;

    public static ConfirmationPanelView Create()
    {
        var view = New<ConfirmationPanelView>(PopupKind.Dialog);
        view.dialog = DialogPanel.Create(view);
        var confirm = view.dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter);
        // OnClicked is read at the click, so a handler added after Create is still called.
        confirm.Clicked += () => view.OnClicked?.Invoke(true);
        view.dialog.AddClose().Clicked += () => view.OnClicked?.Invoke(false);
        view.confirmButtonText = confirm.Object.InChildren<Label>()!;
        return view;
    }
}
