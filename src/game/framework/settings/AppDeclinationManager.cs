namespace FenloLib.Modules.AppDeclination;

/// <summary>The app's settings, read once from the files that come with it.</summary>
public static class AppDeclinationManager
{
    public static AppDeclinationIOS IOS { get; } = Load<AppDeclinationIOS>("app-ios");

    public static AppDeclination Android { get; private set; } = Load<AppDeclination>("app");

    /// <summary>The settings of the running platform.</summary>
    public static AppDeclination AppDeclination => Android;

    public static string PlatformName => Native.PlatformName;

    /// <summary>Talks to another address instead of the one in the settings; to be called before anything connects.</summary>
    public static void UseBackEnd(string address, string? videoAccessToken = null) => Android = Android with
    {
        Urls = new Dictionary<BackEndUrls, string>(Android.Urls) { [Android.ActiveEnvironment] = address.TrimEnd('/') },
        VideoAccessToken = videoAccessToken,
    };

    static T Load<T>(string name) where T : AppDeclination =>
        BuiltInFiles.Load<T>("config/" + name) ?? throw new FileNotFoundException($"assets/config/{name}.json is missing.");
}
