/*
 * Carries out what the player chooses in the settings and puts a question or a notice before him
 * where one is needed. Nobody is signed out here directly: a confirmed logout and a completed
 * deletion both raise OpenLogOut, which AuthService takes up. Between calls it keeps only the
 * guard against opening two pages at once and the PlayerCall through which the deletion runs.
 */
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
        // The question is put only after BlockedBySystem, and the system settings open only on a
        // yes. Any other result ends here without a word.
        if (await pushNotifications.SetEnabledAsync(on, token) == PushNotificationsToggleResult.BlockedBySystem
            && await popupController.ShowQuestion(
                Text(LocKeys.Settings.NotificationsBlockedTitle), Text(LocKeys.Settings.NotificationsBlockedText), Text(LocKeys.Shared.OpenSettings), Text(LocKeys.Shared.Cancel), highlightYes: false, yesIsLeft: false))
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
            // Runs also when fetching the address fails; otherwise one failure would block every
            // later tap.
            isOpeningPage = false;
        }
    }

    public async Task LogOutAsync()
    {
        var isSure = player.IsGuest
            ? await popupController.AskYesOrNo(LocKeys.Settings.LogOutGuestTitle, LocKeys.Settings.LogoutGuestWarning)
            : await popupController.AskYesOrNo(LocKeys.Settings.LogOutTitle, LocKeys.Settings.LogOutQuestion);
        if (!isSure)
            return;
        analytics.Track_Logout();
        Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
    }

    public async Task DeleteAccountAsync()
    {
        if (!await popupController.AskYesOrNo(null, player.IsGuest ? LocKeys.Settings.DeleteGuestWarning : LocKeys.Settings.DeleteAccountQuestion))
            return;
        await call.Ask(async limit =>
        {
            // Set before the request leaves, so that it stays set if DeleteProfile throws: the
            // account may be gone although no answer came.
            LogoutGate.IsAccountInDoubt = true;
            var answer = await profileResource.DeleteProfile(limit);
            // Only a refusal clears the doubt. It remains after a lost answer and after a success
            // alike.
            LogoutGate.IsAccountInDoubt = !answer.IsRefusal;
            // A successful answer whose IsOk is false counts as a failure too: it goes back
            // without data, and no logout is raised.
            if (answer is not { Success: true, Data.IsOk: true })
                return new Response<StatusModel>(answer, null);
            Mediator.Raise(new OpenLogOut(LogOutReason.UserRequest));
            return answer;
        });
    }

    static string Text(string key) => LocalizationService.Get(key);
}
