namespace Game.Profile;

/// <summary>What the settings do, questions to the player included.</summary>
public sealed class SettingsPanelController(
    IPopupController popupController,
    IProfileResource profileResource,
    IPlayerModel player,
    IGameLinksModel links,
    IPlayerBehaviorAnalytics analytics,
    IPushNotificationsSettings pushNotifications,
    IQuickReloginService quickRelogin)
{
    readonly PlayerCall call = new();
    bool isOpeningPage;

    public async Task SwitchNotificationsAsync(bool on, CancellationToken token)
    {
        if (await pushNotifications.SetEnabledAsync(on, token) == PushNotificationsToggleResult.BlockedBySystem
            && await Ask(LocKeys.Settings.NotificationsBlockedTitle, LocKeys.Settings.NotificationsBlockedText, Text(LocKeys.Shared.OpenSettings), Text(LocKeys.Shared.Cancel)))
            pushNotifications.OpenSystemSettings();
    }

    public async Task SwitchQuickLoginAsync(bool on, CancellationToken token)
    {
        if (!on)
            quickRelogin.Disable();
        else if (await quickRelogin.EnableAsync(token) == QuickReloginEnableResult.BiometricsUnavailable)
            await popupController.ShowInfoAndWait(
                LocalizationService.Get(LocKeys.Settings.QuickLoginUnavailableText, quickRelogin.BiometricName), Text(LocKeys.Settings.QuickLoginUnavailableTitle), null);
    }

    public async Task OpenPageAsync(LinkType type)
    {
        // While its address is on its way a second tap asks for nothing new.
        if (isOpeningPage)
            return;
        isOpeningPage = true;
        try
        {
            Mediator.Raise(new OpenWebViewPanel(await links.GetAsync(type), PushMode.InFront));
        }
        finally
        {
            isOpeningPage = false;
        }
    }

    public async Task LogOutAsync()
    {
        var isSure = player.IsGuest
            ? await Ask(LocKeys.Settings.LogOutGuestTitle, LocKeys.Settings.LogoutGuestWarning, Text(LocKeys.Popup.Yes), Text(LocKeys.Popup.No))
            : await Ask(LocKeys.Settings.LogOutTitle, LocKeys.Settings.LogOutQuestion, Text(LocKeys.Popup.Yes), Text(LocKeys.Popup.No));
        if (!isSure)
            return;
        analytics.Track_Logout();
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
    }

    public async Task DeleteAccountAsync()
    {
        if (!await Ask(null, player.IsGuest ? LocKeys.Settings.DeleteGuestWarning : LocKeys.Settings.DeleteAccountQuestion, Text(LocKeys.Popup.Yes), Text(LocKeys.Popup.No)))
            return;
        await call.Ask(async limit =>
        {
            var answer = await profileResource.DeleteProfile(limit);
            if (answer is not { Success: true, Data.IsOk: true })
                return new Response<StatusModel>(answer, null);
            Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
            return answer;
        });
    }

    static string Text(string key) => LocalizationService.Get(key);

    Task<bool> Ask(string? title, string text, string yes, string no) =>
        popupController.ShowQuestion(title is null ? null : Text(title), Text(text), yes, no, highlightYes: false, yesIsLeft: false);
}
