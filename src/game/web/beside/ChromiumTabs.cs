using PuppeteerSharp;

namespace Game.Web;

/// <summary>Stands for the phone's browser tab: a plain window beside the game, with one page in it. Without a window of its own the game shows none.</summary>
sealed class ChromiumTabs : ICustomTabsNative
{
    const double LongestStart = 10;
    const int Width = 480, Height = 900;

    // Each tab that is opened; what comes from an earlier one no longer counts.
    readonly Latest tab = new();

    public event Action<int, string>? NativeEvent;

    public void Open(string url, int toolbarColor)
    {
        var token = tab.Start();
        BackToGameCard.Show(() => Report(token, CustomTabsSession.ClosedEvent, "from the game"));
        OpenAsync(url, token).Forget();
    }

    public void Close()
    {
        tab.Stop();
        BackToGameCard.Hide();
    }

    async Task OpenAsync(string url, CancellationToken token)
    {
        // A browser that starts only when the page is open in another one ends at once.
        var late = CancellationTokenSource.CreateLinkedTokenSource(token);
        try
        {
            if (WebAddress.ToPage(url) is not { } page)
                throw new InvalidOperationException("the address is no web page");
            var place = Application.FindPlaceBeside(Width);
            var opening = Task.Run(() => ShowAsync(page.AbsoluteUri, place, late.Token), CancellationToken.None);
            var browser = await opening.WaitAsync(TimeSpan.FromSeconds(LongestStart), Clock.Real, token);
            browser.Disconnected += (_, _) => Loop.Post(() => Report(token, CustomTabsSession.ClosedEvent, "in its window"));
            if (!browser.IsConnected)
                Report(token, CustomTabsSession.ClosedEvent, "at once");
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            Debug.LogWarning($"[CustomTabs] The everyday browser is asked instead: {e.Message}");
            late.Cancel();
            if (!await Application.OpenUrlAsync(url))
                Report(token, CustomTabsSession.OpenFailedEvent, e.Message);
        }
    }

    // The browser ends with the token, also when it comes too late for anybody.
    static async Task<IBrowser> ShowAsync(string url, (int X, int Y)? place, CancellationToken token)
    {
        // The address itself must not stand among the arguments, where others could read it.
        var browser = place is { } at
            ? await Chromium.StartAsync(hasWindow: true, "--app=data:text/html,", $"--window-size={Width},{Height}", $"--window-position={at.X},{at.Y}")
            : await Chromium.StartAsync(hasWindow: false);
        token.Register(() => browser.CloseAsync().Ignore());
        var page = new TabLine((await browser.PagesAsync())[0].Client);
        page.UseGameLanguage();
        // Whether it loads is the page's own affair: the window says it.
        page.Send("Page.navigate", new { url });
        return browser;
    }

    void Report(CancellationToken of, int kind, string text)
    {
        if (of.IsCancellationRequested)
            return;
        Close();
        NativeEvent?.Invoke(kind, text);
    }
}
