namespace Game.Web;

/// <summary>Shows one page at a time outside of the game.</summary>
public interface IExternalBrowserSession
{
    /// <summary>The player is back in the game.</summary>
    event Action? AppResumed;

    /// <summary>The page could not be shown, and why.</summary>
    event Action<string>? OpenFailed;

    void OpenUrl(string url);

    /// <summary>Takes the page away where that is possible, and reports nothing more.</summary>
    void Close();
}
