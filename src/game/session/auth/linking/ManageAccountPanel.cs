/*
 * Builds a dialog with the ways to sign in and opens it on OpenRegisterAccountPanel; a successful
 * link and the close button both end in the same Close call, so nobody is told which of them
 * happened.
 */
namespace Game.Session;

/// <summary>Offers the ways to sign in that the player's account lacks.</summary>
public readonly record struct OpenRegisterAccountPanel(PushMode PushMode) : IScreenSort;

public sealed class ManageAccountPanel : GenericPopup
{
    public override string BusinessName => "ManageAccount";

    public static ManageAccountPanel Create()
    {
        var panel = New<ManageAccountPanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel);
        dialog.TitleKey = LocKeys.Account.SelectMethod;
        dialog.AddWays("user_profile").Linked += panel.Close;
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }

    protected override void OnReady() => OpenOn<OpenRegisterAccountPanel>();
}
