namespace Game.Web;

/// <summary>Shows a web page inside the game. One that is open already ends first.</summary>
/// <param name="SessionId">Comes back in <see cref="WebViewPanelClosed"/>.</param>
/// <param name="UserCloseCondition">Asked before the player may close the page, with a token that ends with it; without one he always may.</param>
/// <param name="PageLoadScripts">Run in every page that loads.</param>
/// <param name="SessionHandler">Talks to the page while it is open.</param>
public readonly record struct OpenWebViewPanel(
    string Url,
    PushMode PushMode,
    Guid SessionId = default,
    Func<CancellationToken, Task<bool>>? UserCloseCondition = null,
    IReadOnlyList<string>? PageLoadScripts = null,
    IWebViewSessionHandler? SessionHandler = null) : IScreenSort;

/// <summary>Closes the open page without asking the player.</summary>
public readonly record struct CloseWebViewPanel : ISystemEvent;

/// <summary>A page has gone, whatever closed it. Raised once for each that was opened.</summary>
/// <param name="HasFailed">It could not be shown, which the player has read.</param>
public readonly record struct WebViewPanelClosed(Guid SessionId, bool HasFailed = false) : ISystemEvent;
