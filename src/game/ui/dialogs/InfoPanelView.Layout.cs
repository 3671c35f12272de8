/*
 * Builds the dialog with a single gold button and no close button; its click raises OnClicked,
 * which carries no answer.
 */
namespace FenloLib.NavigationLayer.PopupManager.Implementation;

public sealed partial class InfoPanelView
{
    DialogPanel dialog = null!;
    Label okButtonText = null!;

    public static InfoPanelView Create()
    {
        var view = New<InfoPanelView>(PopupKind.Dialog);
        view.dialog = DialogPanel.Create(view);
        var ok = view.dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter);
        ok.Clicked += () => view.OnClicked?.Invoke();
        view.okButtonText = ok.Object.InChildren<Label>()!;
        return view;
    }
}
