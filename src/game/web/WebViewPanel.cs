namespace Game.Web;

/// <summary>The browser inside the game. Where the machine has none that can be drawn here, pages open in the player's own, and the panel leads back.</summary>
public sealed partial class WebViewPanel : GenericPopup
{
    [Inject] readonly IWebBrowser browser = null!;

    // The page that is open; whatever comes back from a wait asks whether it still is.
    WebViewController? current;
    OpenWebViewPanel shown;
    IDisposable? lifted;
    bool isAsking;

    public override string BusinessName => "WebView";

    protected override void OnReady()
    {
        this.Listen<OpenWebViewPanel>(Open);
        this.Listen<CloseWebViewPanel>(_ => End());
        view.OnCloseClick += () => AskAndEndAsync().Forget();
        // Other screens may take this one away, too.
        OnBeforeClose += () => End();
        Object.Destroyed.Register(() => End());
    }

    void Open(OpenWebViewPanel message)
    {
        End();
        Debug.Log($"[WebView] Opening {WebAddress.ForLog(message.Url)}");
        shown = message;
        lifted = LoadingScreen.Lift();
        var page = current = new WebViewController(browser, view, surface, message);
        page.Crashed += isWorthATry => ShowAsync(page, isWorthATry ? () => ShowHereOrElsewhereAsync(page) : () => throw new InvalidOperationException("The page keeps crashing.")).Forget();
        elsewhere.IsActive = false;
        ShowAsync(page, async () =>
        {
            if (WebAddress.ToPage(message.Url) is null)
                throw new InvalidOperationException("The address is no web page.");
            message.SessionHandler?.Attach(page);
            // The page loads while the sheet comes up.
            var sheet = OpenAsync(message.PushMode);
            await ShowHereOrElsewhereAsync(page);
            await sheet;
        }).Forget();
    }

    async Task ShowHereOrElsewhereAsync(WebViewController page)
    {
        if (await page.ShowAsync())
            return;
        elsewhere.IsActive = true;
        if (!await browser.OpenElsewhereAsync(shown.Url))
            throw new InvalidOperationException("There is no browser.");
    }

    // Under the spinner; what fails is told and ends the page.
    async Task ShowAsync(WebViewController page, Func<Task> show)
    {
        using var spinner = LoadingScreen.Show();
        try
        {
            await show();
        }
        catch (Exception e) when (page == current)
        {
            Debug.LogWarning($"[WebView] The page could not be shown: {e.Message}");
            End(hasFailed: true);
            Mediator.Raise(new ShowInfoExternal(LocalizationService.Get(LocKeys.Webview.CannotOpenBrowser)));
        }
    }

    async Task AskAndEndAsync()
    {
        if (isAsking || current is not { } page)
            return;
        isAsking = true;
        try
        {
            if ((shown.UserCloseCondition is not { } ask || await ask(page.Closed)) && page == current)
                End();
        }
        finally
        {
            isAsking = false;
        }
    }

    void End(bool hasFailed = false)
    {
        if (current is not { } page)
            return;
        current = null;
        lifted?.Dispose();
        shown.SessionHandler?.Detach();
        page.Dispose();
        Close();
        Mediator.Raise(new WebViewPanelClosed(shown.SessionId, hasFailed));
    }
}
