namespace Device;

/// <summary>The other apps on the phone. It has no store, so store pages open in the browser.</summary>
public static class DeviceApps
{
    /// <summary>The way out for a player who must update: it opens what it can and never fails.</summary>
    public static void OpenInNativeStore(string bundleId, long iosID, string? fallbackUrl)
    {
        var error = string.IsNullOrEmpty(bundleId) || iosID == 0 ? "The settings do not name the app" : "There is no store on this device";
        if (string.IsNullOrEmpty(fallbackUrl))
        {
            Debug.LogError($"[Device] Failed to open store and no fallback url provided: {error}");
            return;
        }
        Debug.LogWarning($"[Device] Failed to open store, opening {fallbackUrl}: {error}");
        OpenPageAsync(fallbackUrl).Forget();
    }

    /// <summary>Shows a web page in the player's browser. Who has none reads that he needs one.</summary>
    public static async Task OpenPageAsync(string url)
    {
        if (!await Application.OpenUrlAsync(url))
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Webview.CannotOpenBrowser)));
    }
}
