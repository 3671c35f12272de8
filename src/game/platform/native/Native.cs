namespace Utilities;

/// <summary>Facts about the platform and the device that the app runs on.</summary>
public static class Native
{
    const float LargestPhoneInDp = 600;

    static bool? isTablet;

    public static bool IsAndroid => true;

    public static bool IsIos => false;

    public static string PlatformName => "Android";

    public static string DeviceModel => PhoneSettings.Load().Model;
    public static string DeviceOs => PhoneSettings.Load().OsVersion;

    public static float ScreenWidthInDp => PhoneSettings.Load().ScreenWidthInDp;

    public static float ScreenHeightInDp => ScreenWidthInDp * Application.ScreenSize.Y / Application.ScreenSize.X;

    /// <summary>Decided once: turning or resizing the screen does not make a phone a tablet.</summary>
    public static bool IsTablet => isTablet ??= Math.Min(ScreenWidthInDp, ScreenHeightInDp) > LargestPhoneInDp;

    internal static void Reset() => isTablet = null;
}
