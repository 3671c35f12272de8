using Engine;

namespace Device;

/// <summary>The other apps on the phone. It has no store, so store pages open in the browser.</summary>
public static class DeviceApps
{
    public static void OpenInNativeStore(string bundleId, long iosID, string? fallbackUrl)
    {
        if (iosID == 0)
            throw new InvalidOperationException("iOS ID cannot be 0, please set it in the App Declination module settings");
        var error = string.IsNullOrEmpty(bundleId) ? "Bundle id is empty" : "There is no store on this device";
        if (string.IsNullOrEmpty(fallbackUrl))
        {
            Debug.LogError($"[Device] Failed to open store and no fallback url provided: {error}");
            return;
        }
        Debug.LogWarning($"[Device] Failed to open store, opening {fallbackUrl}: {error}");
        Application.OpenUrl(fallbackUrl);
    }
}
