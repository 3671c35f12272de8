/*
 * Wires the settings page and keeps its switches true to the real state. Music, sounds and
 * vibration are switched at once, while notifications and quick login go through a task of the
 * controller that ChangeAsync waits for. Refresh reads everything back when the page opens, when
 * something relevant changes while it is open, and after each such task. It sets the switches
 * silently, so that reading a state does not switch it again.
 */
namespace Game.Profile;

public readonly record struct OpenSettings(PushMode PushMode) : IScreenSort;

/// <summary>How the game sounds, speaks and reaches the player, and what becomes of his account.</summary>
public sealed partial class SettingsPanel : ScreenView, ILeadsToWebPages
{
    [Inject] readonly SettingsPanelController controller = null!;
    [Inject] readonly IPushNotificationsSettings pushNotifications = null!;
    [Inject] readonly IQuickReloginService quickRelogin = null!;
    [Inject] readonly IPlayerModel player = null!;
    [Inject] readonly IVersioningService versioning = null!;

    /// <summary>
    /// Null until the version check has answered. It is set before the line with the update button
    /// appears.
    /// </summary>
    string? storeUrl;

    public override string BusinessName => "Settings";

    protected override void OnReady()
    {
        OpenOn<OpenSettings>(_ =>
        {
            scroll.Position = Vector2.UnitY;
            Refresh();
        });
        this.Listen<OnFocusEvent>(_ => RefreshWhenOpen());
        // Whoever has just linked an account is no guest any more.
        this.Listen<PlayerDataChanged>(_ => RefreshWhenOpen());
        this.Listen<LocalizationChanged>(_ => RefreshWhenOpen());

        // The cast gives the choice between the two methods a delegate type; the chosen one is
        // then called at once.
        music.Changed += on => (on ? (Action)GameAudioManager.EnableMusic : GameAudioManager.DisableMusic)();
        sounds.Changed += on => (on ? (Action)GameAudioManager.EnableSfx : GameAudioManager.DisableSfx)();
        vibration.Changed += on => (on ? (Action)VibrationManager.EnableVibration : VibrationManager.DisableVibration)();
        // The change is already running when ChangeAsync receives it, because the argument is
        // worked out first.
        notifications.Changed += on => ChangeAsync(notifications, controller.SwitchNotificationsAsync(on, Object.Destroyed)).Forget();
        quickLogin.Changed += on => ChangeAsync(quickLogin, controller.SwitchQuickLoginAsync(on, Object.Destroyed)).Forget();

        support.Clicked += () => Mediator.Raise(new OpenSupportPanel(PushMode.InFront));
        terms.Clicked += () => controller.OpenPageAsync(LinkType.Terms).Forget();
        privacy.Clicked += () => controller.OpenPageAsync(LinkType.Privacy).Forget();
        logOut.Clicked += () => controller.LogOutAsync().Forget();
        deleteAccount.Clicked += () => controller.DeleteAccountAsync().Forget();
        update.Clicked += () => DeviceApps.OpenInNativeStore(AppDeclinationManager.AppDeclination.BundleId, AppDeclinationManager.IOS.AppleID, storeUrl);
        CheckForUpdateAsync().Forget();
    }

    void RefreshWhenOpen()
    {
        if (IsOpen)
            Refresh();
    }

    void Refresh()
    {
        music.SetSilently(GameAudioManager.IsMusicEnabled);
        sounds.SetSilently(GameAudioManager.IsSfxEnabled);
        vibration.SetSilently(VibrationManager.IsEnabled);
        Show(notifications, pushNotifications.Refresh());
        Show(quickLogin, quickRelogin.IsEnabled);
        // The tags around the words keep this text from being bound to its key alone, so a change
        // of language has to come through here.
        deleteWords.Text = $"<u>{LocalizationService.Get(LocKeys.Settings.DeleteAccount)}</u>";
        // Guests do not see this line, nor do players for whom quick login is not available.
        quickLoginLine.IsActive = !player.IsGuest && quickRelogin.IsAvailable;
    }

    // One that waits for an answer stays as the player has turned it.
    static void Show(Toggle toggle, bool isOn)
    {
        if (!toggle.Object.Get<SwitchMotion>()!.IsBusy)
            toggle.SetSilently(isOn);
    }

    async Task ChangeAsync(Toggle toggle, Task change)
    {
        var motion = toggle.Object.Get<SwitchMotion>()!;
        // A change that is already finished leaves nothing to wait for, so the switch is not
        // marked as busy.
        motion.IsBusy = !change.IsCompleted;
        try
        {
            await change;
        }
        finally
        {
            // Cleared before Refresh, since Show passes over a busy switch. When the player turns
            // one on and the change fails or is refused, it goes back to off here; an exception
            // still travels on to the caller.
            motion.IsBusy = false;
            Refresh();
        }
    }

    async Task CheckForUpdateAsync()
    {
        var version = await versioning.CheckVersion(Object.Destroyed);
        storeUrl = version.StoreUrl;
        // Hard and soft updates are announced alike; in other states the line stays hidden.
        updateLine.IsActive = version.State is VersionState.HardUpdate or VersionState.SoftUpdate;
    }
}
