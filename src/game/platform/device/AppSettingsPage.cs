/*
 * Shows the app's permissions and the phone's location switch as a dialog, which comes back after
 * each change until the player leaves it. ShowAsync waits for that loop in ChangeAsync and only
 * then raises the focus event, once for however many changes. Each round reads PhoneSettings anew,
 * so the next dialog shows what the last tap has stored.
 */
namespace Game.Platform;

/// <summary>The phone's page about this app: its permissions and the phone's own location, to be switched on and off.</summary>
internal static class AppSettingsPage
{
    /// <summary>
    /// An entry's place here is also the number of its button. Its first permission decides what
    /// the button says.
    /// </summary>
    static readonly (string Title, string[] Permissions)[] Entries =
    [
        (LocKeys.Settings.Notifications, ["android.permission.POST_NOTIFICATIONS"]),
        (LocKeys.Device.Location, ["android.permission.ACCESS_FINE_LOCATION", "android.permission.ACCESS_COARSE_LOCATION"]),
        (LocKeys.Device.Camera, ["android.permission.CAMERA"]),
    ];

    /// <summary>Whoever comes back from it finds the app as after any other absence.</summary>
    public static async Task ShowAsync()
    {
        await ChangeAsync();
        Mediator.Raise(new OnFocusEvent());
    }

    static async Task ChangeAsync()
    {
        while (true)
        {
            var (answers, isLocationOn) = (PhoneSettings.Load().Permissions, PhoneSettings.Load().IsLocationOn);
            var choice = await PhoneDialog.AskAsync(LocalizationService.Get(LocKeys.Device.AppSettingsTitle), LocalizationService.Get(LocKeys.Device.AppSettingsText),
                [
                    .. Entries.Select(entry => $"{LocalizationService.Get(entry.Title)}: {LocalizationService.Get(IsGranted(entry.Permissions[0]) ? LocKeys.Device.Allowed : LocKeys.Device.Denied)}"),
                    LocalizationService.Get(isLocationOn ? LocKeys.Device.LocationIsOn : LocKeys.Device.LocationIsOff),
                    LocalizationService.Get(LocKeys.Device.Back),
                ]);
            // With three entries, 0 to 2 are permissions, 3 is the location and 4 is the way back;
            // null leaves as well.
            if (choice is not { } number || number > Entries.Length)
                return;
            if (number == Entries.Length)
            {
                PhoneSettings.Change(phone => phone.IsLocationOn = !isLocationOn);
                continue;
            }
            var permissions = Entries[number].Permissions;
            // Decided once from the first permission and then given to all of the entry, so fine
            // and coarse location end up alike. One that was never answered counts as denied and
            // becomes granted.
            var answer = IsGranted(permissions[0]) ? RuntimePermission.Status.DeniedPermanently : RuntimePermission.Status.Granted;
            PhoneSettings.Change(phone =>
            {
                foreach (var permission in permissions)
                    phone.Permissions[permission] = answer;
            });

            bool IsGranted(string permission) => answers.GetValueOrDefault(permission, RuntimePermission.Status.Denied) == RuntimePermission.Status.Granted;
        }
    }
}
