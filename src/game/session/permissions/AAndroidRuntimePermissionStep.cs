/*
 * Puts a group of Android runtime permissions into one request; the subclasses supply only the id,
 * the lowest SDK level and the permission names.
 */
namespace Game.Session;

/// <summary>One question of Android, for permissions that belong together.</summary>
public abstract class AAndroidRuntimePermissionStep(StartupPermissionStepId id, int minimumSdkLevel, params string[] permissions) : IStartupPermissionStep
{
    public StartupPermissionStepId Id => id;

    /// <summary>
    /// A minimum of 33 rules out a device at level 32, while 0 sets no lower limit.
    /// </summary>
    public bool IsApplicable => RuntimePermission.AndroidSdkLevel >= minimumSdkLevel;

    public bool IsAnswered => RuntimePermission.HasBeenAnswered(permissions);

    public async Task<PermissionAnswer> RequestAsync(CancellationToken token)
    {
        await Wait.Until(() => !Application.IsPaused, token);
        // The token ends only this wait; the request itself does not receive it. Any status other
        // than Granted then counts as a refusal.
        var status = await RuntimePermission.RequestAsync(permissions).WaitAsync(token);
        return status == RuntimePermission.Status.Granted ? PermissionAnswer.Granted : PermissionAnswer.Denied;
    }
}

public sealed class AndroidNotificationsPermissionStep()
    : AAndroidRuntimePermissionStep(StartupPermissionStepId.Notifications, 33, "android.permission.POST_NOTIFICATIONS");

public sealed class AndroidLocationPermissionStep()
    : AAndroidRuntimePermissionStep(StartupPermissionStepId.Location, 0, "android.permission.ACCESS_FINE_LOCATION", "android.permission.ACCESS_COARSE_LOCATION");
