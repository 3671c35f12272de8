namespace Game.Web;

public static class ExternalBrowserSessions
{
    /// <summary>The best way there is on this machine to show a page beside the game.</summary>
    public static IExternalBrowserSession Create() => new ExternalBrowserSession();
}
