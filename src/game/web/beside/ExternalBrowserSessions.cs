namespace Game.Web;

public static class ExternalBrowserSessions
{
    /// <summary>The best way that this machine has to show a page beside the game.</summary>
    public static IExternalBrowserSession Create() =>
        Chromium.Program is null ? new ExternalBrowserSession() : new CustomTabsSession(new ChromiumTabs());
}
