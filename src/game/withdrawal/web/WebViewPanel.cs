/*
 * Opens an address with Application.OpenUrl and keeps a panel up for that session. It stays until
 * CloseWebViewPanel arrives, another page is opened, or the player closes it and
 * userCloseCondition agrees. All of these go through End, which tells listeners the session's id.
 */
namespace Game.Web;

/// <summary>The browser inside the game.</summary>
public sealed partial class WebViewPanel : GenericPopup
{
    Func<Task<bool>>? userCloseCondition;
    Guid sessionId;
    bool isOpen, isAsking;

    public override string BusinessName => "WebView";

    protected override void OnReady()
    {
        this.Listen<OpenWebViewPanel>(Open);
        this.Listen<CloseWebViewPanel>(_ => End());
        view.OnCloseClick += () => AskAndEndAsync().Forget();
    }

    void Open(OpenWebViewPanel message)
    {
        // Ends the session before, while sessionId is still its own.
        End();
        (isOpen, sessionId, userCloseCondition) = (true, message.SessionId, message.UserCloseCondition);
        view.UpdateUrlText(message.Url);
        if (!Application.OpenUrl(message.Url))
        {
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Webview.CannotOpenBrowser)));
            End();
            return;
        }

        OpenAsync(message.PushMode).Forget();
    }

    async Task AskAndEndAsync()
    {
        if (isAsking || !isOpen)
            return;
        isAsking = true;
        // Another page may open while the condition is awaited; the answer must not close that
        // one.
        var asked = sessionId;
        try
        {
            if ((userCloseCondition is null || await userCloseCondition()) && sessionId == asked)
                End();
        }
        finally
        {
            isAsking = false;
        }
    }

    void End()
    {
        if (!isOpen)
            return;
        // Cleared first, so that a second End during Close or the message does nothing.
        isOpen = false;
        Close();
        Mediator.Raise(new WebViewPanelClosed(sessionId));
    }
}
