namespace Game.Platform;

/// <summary>Asks the phone's owner for permissions, by their full names such as "android.permission.CAMERA".</summary>
public static class RuntimePermission
{
    public enum Status
    {
        Granted = 0,

        /// <summary>Refused; the phone would ask again.</summary>
        Denied = 1,

        /// <summary>Refused, and the phone no longer asks.</summary>
        DeniedPermanently = 2,
    }

    // The phone asks once for permissions of one kind.
    static readonly Dictionary<string, string> Questions = new()
    {
        ["android.permission.POST_NOTIFICATIONS"] = LocKeys.Device.PermissionNotifications,
        ["android.permission.ACCESS_FINE_LOCATION"] = LocKeys.Device.PermissionLocation,
        ["android.permission.ACCESS_COARSE_LOCATION"] = LocKeys.Device.PermissionLocation,
        ["android.permission.CAMERA"] = LocKeys.Device.PermissionCamera,
    };

    public static int AndroidSdkLevel => PhoneSettings.Load().SdkLevel;

    public static async Task<Status> RequestAsync(params string[] permissions)
    {
        foreach (var question in permissions.Distinct().Where(name => Answer(name) != Status.Granted).GroupBy(Question))
            await AskAsync(question.Key, [.. question]);
        var refused = permissions.Select(Answer).Where(answer => answer != Status.Granted).ToArray();
        return refused.Length == 0 ? Status.Granted : refused.Contains(Status.Denied) ? Status.Denied : Status.DeniedPermanently;
    }

    public static bool IsGranted(string permission) => Answer(permission) == Status.Granted;

    /// <summary>All are granted, or one was refused once. What was refused for good counts as never asked.</summary>
    public static bool HasBeenAnswered(params string[] permissions) =>
        permissions.All(name => Answer(name) == Status.Granted) || permissions.Any(name => Answer(name) == Status.Denied);

    /// <summary>Opens the phone's page about this app, where answers can be changed.</summary>
    public static void OpenAppSettings() => AppSettingsPage.ShowAsync().Forget();

    internal static string Question(string permission) => LocalizationService.Get(Questions.GetValueOrDefault(permission, LocKeys.Device.PermissionOther), permission);

    static Status? Answer(string permission) =>
        PhoneSettings.Load().Permissions.TryGetValue(permission, out var answer) ? answer : null;

    static async Task AskAsync(string question, string[] permissions)
    {
        var before = Answer(permissions[0]);
        if (before == Status.DeniedPermanently)
            return;
        List<string> choices = [LocalizationService.Get(LocKeys.Device.Allow), LocalizationService.Get(LocKeys.Device.Deny)];
        if (before == Status.Denied)
            choices.Add(LocalizationService.Get(LocKeys.Device.DenyForGood));
        var answer = await PhoneDialog.AskAsync(LocalizationService.Get(LocKeys.Device.PermissionTitle), question, choices) switch
        {
            0 => Status.Granted,
            2 => Status.DeniedPermanently,
            _ => Status.Denied,
        };
        PhoneSettings.Change(phone =>
        {
            foreach (var permission in permissions)
                phone.Permissions[permission] = answer;
        });
    }
}
