/*
 * Turns the numbered events of a native tab into AppResumed and OpenFailed. It listens to the
 * native side only from OpenUrl until the tab is closed, reported closed or reported as failed.
 */
namespace Game.Web;

/// <summary>Shows pages in the phone's browser tab.</summary>
public sealed class CustomTabsSession(ICustomTabsNative native) : IExternalBrowserSession
{
    /// <summary>What the phone reports: the player has closed the tab, or it could not be shown.</summary>
    public const int ClosedEvent = 0, OpenFailedEvent = 1;

    const int ToolbarColor = unchecked((int)0xFF014DCF);
    const string LogPrefix = "[CustomTabs]";

    bool showing;

    public event Action? AppResumed;

    public event Action<string>? OpenFailed;

    public void OpenUrl(string url)
    {
        // A second address while one is showing keeps the one subscription; another would report
        // each event twice.
        if (!showing)
            native.NativeEvent += OnNativeEvent;
        showing = true;
        Debug.Log($"{LogPrefix} Opening in-app browser tab: {WebAddress.ForLog(url)}");
        native.Open(url, ToolbarColor);
    }

    public void Close()
    {
        if (!showing)
            return;
        // Stops listening first, so whatever the native side raises while it closes reaches
        // nobody.
        End();
        Debug.Log($"{LogPrefix} Closing in-app browser tab");
        native.Close();
    }

    void OnNativeEvent(int eventType, string payload)
    {
        switch (eventType)
        {
            case ClosedEvent:
                // Ends before telling, so that a listener may call OpenUrl at once and be
                // subscribed afresh.
                End();
                Debug.Log($"{LogPrefix} Player closed the tab {payload}");
                AppResumed?.Invoke();
                break;
            case OpenFailedEvent:
                End();
                Debug.LogWarning($"{LogPrefix} Tab not shown ({payload})");
                OpenFailed?.Invoke(payload);
                break;
            default:
                Debug.LogWarning($"{LogPrefix} Unknown native event {eventType}: {payload}");
                break;
        }
    }

    void End()
    {
        showing = false;
        native.NativeEvent -= OnNativeEvent;
    }
}
