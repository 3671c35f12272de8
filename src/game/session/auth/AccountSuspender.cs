namespace Game.Session;

/// <summary>Tells a suspended player so, and signs him out once he has read it.</summary>
public sealed class AccountSuspender(IPopupController popupController) : IAccountSuspender
{
    const string WebSite = "https://jentri.example";
    // In the colour of the sheet's links.
    const string CopyLink = "<u><link=\"copy:{0}\">{0}</link></u>";
    const string AddressLink = "<u><link=\"{0}\">{0}</link></u>";

    Task notice = Task.CompletedTask;

    /// <summary>One notice for all calls that are refused while it shows.</summary>
    public Task Suspend(ErrorsDetails? details) => notice.IsCompleted ? notice = TellAndLogOut(details) : notice;

    async Task TellAndLogOut(ErrorsDetails? details)
    {
        var text = Detail("accountType") == "guest"
            ? LocalizationService.Get(LocKeys.Error.GuestSuspended, [Link(CopyLink, Detail("playerId")), Link(CopyLink, Detail("nickname"))])
            : LocalizationService.Get(LocKeys.Error.PermanentSuspended, Link(AddressLink, WebSite));
        await popupController.ShowInfoAndWait(text, LocalizationService.Get(LocKeys.Error.SuspendedAccountTitle), LocalizationService.Get(LocKeys.Popup.Okay));
        LogoutGate.LogOut();
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));

        string Detail(string key) =>
            details is not null && details.TryGetDetailForCode<string>((int)ApplicationErrorType.SuspendedAccount, key, out var value) ? value ?? "" : "";
    }

    // Whatever could end the link or begin another mark is left out: the value comes from outside.
    static string Link(string format, string value) => string.Format(format, string.Concat(value.Where(c => c is not ('<' or '>' or '"'))));
}
