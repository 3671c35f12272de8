/*
 * Builds the popup in code: the panel, a picture of the signal bars and two ways to answer, whose
 * clicks are passed on as the popup's events. The panel is set only in Create, so SetContent works
 * only on a popup that was made there.
 */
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
        popup.AddSignal();
        var again = popup.dialog.AddAnswer(Tone.Gold, Alignment.LowerCenter);
        again.Says(LocKeys.Network.TryAgain);
        // The event is read at the click, so listeners that subscribe after Create are reached
        // too.
        again.Clicked += () => popup.TryAgainClicked?.Invoke();
        popup.dialog.AddClose().Clicked += () => popup.CloseClicked?.Invoke();
        return popup;
    }

    void AddSignal()
    {
        var room = Build.Group(dialog.Object, "Signal room");
        room.Object.Add<LayoutElement>(element => element.PreferredSize = new(0, 160));
        room.SiblingIndex = 1;
        var signal = NetworkStatusView.Create(room.Object).At(0, 0, Alignment.MiddleCenter);
        // Brings the view to a height of 160: one that is 60 high grows by about 2.67.
        signal.Transform.LocalScale = new(160 / signal.Transform.Rect.Height);
        // This raises the bars to full height but also colours them, so the red has to come after
        // it.
        signal.UpdateVisuals(NetworkConnectionSettings.MaxBars);
        foreach (var bar in signal.Object.AllInChildren<Image>())
            bar.Color = Palette.Red;
    }
}
