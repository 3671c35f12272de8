/*
 * Builds the update dialog with its two answers and arranges them for the kind of update. Later
 * only raises Dismissed and Update only opens the store, so neither click hides the dialog by
 * itself. Show calls ShowLater each time, because one panel can serve both kinds.
 */
namespace Game.Session;

public sealed partial class UpdateEnforcerPanel
{
    /// <summary>Above everything but the device itself.</summary>
    const int Order = 930;

    DialogPanel dialog = null!;
    Button update = null!, later = null!;

    public static UpdateEnforcerPanel Create()
    {
        var panel = New<UpdateEnforcerPanel>(PopupKind.Dialog);
        panel.Object.Get<Canvas>()!.Order = Order;
        panel.dialog = DialogPanel.Create(panel);
        panel.later = panel.dialog.AddAnswer(Tone.Blue, Alignment.LowerLeft);
        panel.update = panel.dialog.AddAnswer(Tone.Gold, Alignment.LowerRight);
        panel.later.Says(LocKeys.Update.Later);
        panel.update.Says(LocKeys.Update.Button);
        panel.later.Clicked += () => panel.Dismissed?.Invoke();
        panel.update.Clicked += () => panel.OpenStore();
        return panel;
    }

    /// <summary>
    /// With Later hidden, the update button moves from the right corner to the centre.
    /// </summary>
    void ShowLater(bool isShown)
    {
        later.Object.IsActive = isShown;
        DialogPanel.Place(update, isShown ? Alignment.LowerRight : Alignment.LowerCenter);
    }
}
