/*
 * Joins the player's switch, stored by the activation service, with Android's notification
 * permission. SetEnabledAsync stores the switch, asks for permission where that is possible, and
 * activates push once it is granted. Where only the phone's settings help, the caller uses
 * OpenSystemSettings and then Refresh, which completes the activation.
 */
namespace Game.Platform;

public enum PushNotificationsToggleResult
{
    Enabled,
    Disabled,

    /// <summary>The player has just refused.</summary>
    Denied,

    /// <summary>Only the phone's settings can help.</summary>
    BlockedBySystem,
}

/// <summary>Push messages come when both the phone and the player's switch in the app allow them.</summary>
public interface IPushNotificationsSettings
{
    bool IsEnabled { get; }

    /// <summary>Looks again, after a visit to the phone's settings too.</summary>
    bool Refresh();

    Task<PushNotificationsToggleResult> SetEnabledAsync(bool enabled, CancellationToken token);

    void OpenSystemSettings();
}

public sealed class PushNotificationsSettings(IPushNotificationsActivation activation) : IPushNotificationsSettings
{
    const string Tag = "[PushNotificationsSettings]", Permission = "android.permission.POST_NOTIFICATIONS";

    /// <summary>Older phones have no question to ask.</summary>
    const int FirstSdkThatAsks = 33;

    /// <summary>
    /// Set when the settings are opened and kept until a Refresh finds the permission granted, so
    /// activation follows such a visit only once.
    /// </summary>
    bool openedSystemSettings;

    public bool IsEnabled => IsAllowed && activation.IsTokenRegistrationEnabled;

    static bool IsAllowed => RuntimePermission.IsGranted(Permission);

    public bool Refresh()
    {
        if (openedSystemSettings && IsAllowed)
        {
            openedSystemSettings = false;
            activation.Activate();
        }

        return IsEnabled;
    }

    public async Task<PushNotificationsToggleResult> SetEnabledAsync(bool enabled, CancellationToken token)
    {
        // Stored before the permission is asked for, and kept when that is refused: a permission
        // granted later in the phone's settings is then enough.
        activation.SetTokenRegistrationEnabled(enabled);
        if (!enabled)
            return PushNotificationsToggleResult.Disabled;
        var result = await AllowAsync(token);
        Debug.LogInfo($"{Tag} turned on in the app: {result}");
        if (result == PushNotificationsToggleResult.Enabled)
            activation.Activate();
        return result;
    }

    public void OpenSystemSettings()
    {
        openedSystemSettings = true;
        RuntimePermission.OpenAppSettings();
    }

    static async Task<PushNotificationsToggleResult> AllowAsync(CancellationToken token)
    {
        if (IsAllowed)
            return PushNotificationsToggleResult.Enabled;
        // Reached only without permission. On level 32 there is no question to ask, and on 34 an
        // answered one is not asked again; both lead to the settings. Level 34 without an answer
        // goes on to ask.
        if (RuntimePermission.AndroidSdkLevel < FirstSdkThatAsks || RuntimePermission.HasBeenAnswered(Permission))
            return PushNotificationsToggleResult.BlockedBySystem;
        // The token ends only the waiting, not the request, and the cancellation reaches the
        // caller with the switch already stored as on.
        return await RuntimePermission.RequestAsync(Permission).WaitAsync(token) switch
        {
            RuntimePermission.Status.Granted => PushNotificationsToggleResult.Enabled,
            RuntimePermission.Status.Denied => PushNotificationsToggleResult.Denied,
            _ => PushNotificationsToggleResult.BlockedBySystem,
        };
    }
}
