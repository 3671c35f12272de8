using Engine;
using FenloLib.NavigationLayer;
using FenloLib.NavigationLayer.PopupManager.Implementation;
using Game.Content;
using Game.Theme;

namespace Game.Backend;

public sealed partial class ConnectionIssuePopup
{
    const int Order = 910;

    DialogPanel dialog = null!;

    public static ConnectionIssuePopup Create()
    {
        var popup = New<ConnectionIssuePopup>(PopupKind.Dialog);
        popup.Object.Get<Canvas>()!.Order = Order;
        popup.dialog = DialogPanel.Create(popup);
        var tryAgain = popup.dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter);
        tryAgain.Object.InChildren<Label>()!.Text = LocalizationService.Get("network_try_again");
        tryAgain.Clicked += () => popup.TryAgainClicked?.Invoke();
        popup.dialog.AddClose().Clicked += () => popup.CloseClicked?.Invoke();
        return popup;
    }
}
