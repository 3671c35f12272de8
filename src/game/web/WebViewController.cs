namespace Game.Web;

/// <summary>One page that the player sees, from its opening to its end.</summary>
sealed class WebViewController : IWebViewSession, IDisposable
{
    /// <summary>A page that dies again so soon would do so for ever.</summary>
    const double ShortLife = 10;

    const double LoadVisibilityTimeout = 10;

    /// <summary>A page that asks again so soon leaves the player no time to leave it.</summary>
    const double ShortPeace = 2;

    const int PatienceForQuestions = 2;

    readonly IWebBrowser browser;
    readonly WebViewView view;
    readonly WebSurface surface;
    readonly OpenWebViewPanel wanted;
    readonly bool mayUseCamera = WebViewCameraPermission.TakeLeave();
    readonly IDisposable readiness;
    readonly CancellationTokenSource closed = new();
    readonly Latest showing;
    string address;
    double startedAt, answeredAt;
    int questionsInARow;
    IWebPage? page;

    public WebViewController(IWebBrowser browser, WebViewView view, WebSurface surface, OpenWebViewPanel wanted)
    {
        (this.browser, this.view, this.surface, this.wanted, address) = (browser, view, surface, wanted, wanted.Url);
        showing = new Latest(closed.Token);
        readiness = browser.KeepReady();
        view.OnBackClick += GoBack;
        view.OnForwardClick += GoForward;
        view.SetNavigationButtons(false, false);
        view.UpdateUrlText(address);
    }

    /// <summary>Ends with the page.</summary>
    public CancellationToken Closed => closed.Token;

    public event Action<string>? MessageReceived;

    /// <summary>The page has died. Whether it is worth another try.</summary>
    public event Action<bool>? Crashed;

    /// <summary>Loads the page, or the one that the player had come to. Ends when there is something to see, or when that takes too long. False where only another browser can show it.</summary>
    public async Task<bool> ShowAsync()
    {
        // A dead page goes first: when one closes the browser makes the next ready, which would hide the new one.
        DropPage();
        startedAt = Clock.Now;
        var gone = showing.Start();
        var opened = await browser.OpenAsync(surface.Size, mayUseCamera);
        if (closed.IsCancellationRequested)
        {
            opened?.Dispose();
            return true;
        }

        if (opened is null)
            return false;

        surface.Page = page = opened;
        page.Moved += OnMoved;
        page.Posted += OnPosted;
        page.Crashed += () => Crashed?.Invoke(Clock.Now - startedAt > ShortLife);
        page.Asks = (text, canRefuse) => AskAsync(text, canRefuse, gone);
        var isPainted = false;
        page.Painted += _ => isPainted = true;
        page.Load(address, wanted.PageLoadScripts ?? []);
        await Wait.Until(() => isPainted || Clock.Now > startedAt + LoadVisibilityTimeout, closed.Token);
        surface.IsVisible = true;
        return true;
    }

    public Task<string> ExecuteJavaScript(string script) => page?.RunAsync(script) ?? throw new InvalidOperationException("There is no page yet.");

    public void Dispose()
    {
        closed.Cancel();
        view.OnBackClick -= GoBack;
        view.OnForwardClick -= GoForward;
        DropPage();
        readiness.Dispose();
    }

    void DropPage()
    {
        surface.Page = null;
        surface.Clear();
        page?.Dispose();
    }

    async Task<bool> AskAsync(string text, bool canRefuse, CancellationToken gone)
    {
        questionsInARow = Clock.Now < answeredAt + ShortPeace ? questionsInARow + 1 : 1;
        List<string> choices = [LocKeys.Shared.Ok];
        if (canRefuse)
            choices.Add(LocKeys.Device.Cancel);
        if (questionsInARow > PatienceForQuestions)
            choices.Add(LocKeys.Device.ClosePage);
        var answer = await PhoneDialog.AskAsync(WebAddress.ToPage(address)!.Host, text, [.. choices.Select(key => LocalizationService.Get(key))], gone);
        answeredAt = Clock.Now;
        if (answer is { } choice && choices[choice] == LocKeys.Device.ClosePage)
            Mediator.Raise(new CloseWebViewPanel());
        gone.ThrowIfCancellationRequested();
        return answer == 0;
    }

    void GoBack() => page?.GoBack();

    void GoForward() => page?.GoForward();

    void OnMoved(string url)
    {
        Debug.Log($"[WebView] {WebAddress.ForLog(url)}");
        address = url;
        view.UpdateUrlText(url);
        view.SetNavigationButtons(page!.CanGoBack, page.CanGoForward);
    }

    void OnPosted(string text)
    {
        Debug.Log($"[WebView] The page has posted {text.Length} characters");
        MessageReceived?.Invoke(text);
    }
}
