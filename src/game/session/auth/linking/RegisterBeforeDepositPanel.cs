/*
 * Keeps the callback of the current request in pendingResult and answers it when NavigationManager
 * reports this popup hidden. The buttons only close the panel, and isLinked carries what they
 * meant over to OnHidden. A newer request, a logout or the destruction of the object answers false
 * without waiting for that.
 */
namespace Game.Session;

/// <summary>Asks a guest to link an account before he pays; the callback gets the answer exactly once.</summary>
public readonly record struct OpenRegisterBeforeDepositPanel(PushMode PushMode, Action<bool> OnResult) : IScreenSort;

public sealed class RegisterBeforeDepositPanel : GenericPopup
{
    Action<bool>? pendingResult;
    bool isLinked;

    public override string BusinessName => "RegisterBeforeDeposit";

    public static RegisterBeforeDepositPanel Create()
    {
        var panel = New<RegisterBeforeDepositPanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel);
        dialog.TitleKey = LocKeys.Account.RegisterBeforeDepositTitle;
        Build.Reading(dialog.Object, "", TextStyles.Reading with { Size = 42 }, TextAlign.Center).Says(LocKeys.Account.RegisterBeforeDepositSubtitle);
        dialog.AddWays("deposit_gate").Linked += () =>
        {
            // Must be set before Close, since OnHidden reads it to choose the answer.
            panel.isLinked = true;
            panel.Close();
        };
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }

    protected override void OnReady()
    {
        OpenOn<OpenRegisterBeforeDepositPanel>(message =>
        {
            // A request that is still waiting gets its false here, before its callback is
            // overwritten.
            Answer(false);
            (pendingResult, isLinked) = (message.OnResult, false);
        });
        this.Listen<UserLoggedOut>(_ => Answer(false));
        NavigationManager.OnPopupHidden += OnHidden;
        Object.Destroyed.Register(() =>
        {
            NavigationManager.OnPopupHidden -= OnHidden;
            Answer(false);
        });
    }

    // When it is open again, what has ended is the close of the request before.
    void OnHidden(IGenericPopup hidden)
    {
        if (hidden == this && !IsOpen)
            Answer(isLinked);
    }

    void Answer(bool linked)
    {
        // The field is emptied before the call, so a callback that opens the panel again keeps its
        // new request, and a second Answer finds nothing to call.
        var waiting = pendingResult;
        pendingResult = null;
        waiting?.Invoke(linked);
    }
}
