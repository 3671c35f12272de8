namespace Game.Web;

/// <summary>What a flow says in the log, and how its page opens.</summary>
/// <param name="logPrefix">Stands before each line; without one only warnings are written.</param>
/// <param name="contextId">Names the flow in the log.</param>
public sealed class WebViewPollingOptions(
    string? logPrefix,
    string contextId,
    IReadOnlyList<string>? pageLoadScripts = null,
    IWebViewSessionHandler? sessionHandler = null)
{
    public string? LogPrefix => logPrefix;

    public string ContextId => contextId;

    public IReadOnlyList<string> PageLoadScripts { get; } = pageLoadScripts ?? [];

    public IWebViewSessionHandler? SessionHandler => sessionHandler;

    internal void Log(string message)
    {
        if (!string.IsNullOrEmpty(logPrefix))
            Debug.Log($"{logPrefix} {message}");
    }
}
