namespace Game.Web;

/// <summary>The page that is open inside the game.</summary>
public interface IWebViewSession
{
    /// <summary>The page has posted a message.</summary>
    event Action<string>? MessageReceived;

    /// <summary>Answers the script's result as text.</summary>
    Task<string> ExecuteJavaScript(string script);
}

/// <summary>Talks to a page for as long as it is open.</summary>
public interface IWebViewSessionHandler
{
    void Attach(IWebViewSession session);

    void Detach();
}
