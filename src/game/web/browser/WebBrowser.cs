using System.Text.Json;
using PuppeteerSharp;

namespace Game.Web.Browser;

/// <summary>Opens pages that have no window.</summary>
public interface IWebBrowser
{
    /// <summary>Keeps the browser ready until the answer is disposed: a page opens at once then.</summary>
    IDisposable KeepReady();

    /// <summary>Null where no browser starts that the game could draw: then pages can only be shown in the player's own.</summary>
    Task<IWebPage?> OpenAsync(Vector2 size, bool mayUseCamera);

    /// <summary>Shows a page in the player's own browser. Answers whether there is one.</summary>
    Task<bool> OpenElsewhereAsync(string url);
}

/// <summary>The machine's browser, which runs only while somebody may need it.</summary>
public sealed class WebBrowser : IWebBrowser
{
    const double LongestStart = 10, IdleSeconds = 10;

    readonly Latest idle;
    Task<Running>? running;
    int users;

    public WebBrowser(CancellationToken ended)
    {
        idle = new Latest(ended);
        ended.Register(End);
    }

    public IDisposable KeepReady()
    {
        users++;
        idle.Stop();
        if (Chromium.Program is not null)
            Start().Ignore();
        return new Use(this);
    }

    public async Task<IWebPage?> OpenAsync(Vector2 size, bool mayUseCamera)
    {
        if (Chromium.Program is null)
            return null;
        try
        {
            var browser = await Start().WaitAsync(TimeSpan.FromSeconds(LongestStart), Clock.Real);
            var page = await Task.Run(() => browser.TakePageAsync(mayUseCamera)).WaitAsync(TimeSpan.FromSeconds(LongestStart), Clock.Real);
            return new ChromiumPage(browser.Browser, page, browser.ScreenId, size, browser.MakePage);
        }
        catch (Exception e)
        {
            Debug.LogWarning($"[WebView] {Chromium.Program} does not start: {e.Message}");
            return null;
        }
    }

    public Task<bool> OpenElsewhereAsync(string url) => Application.OpenUrlAsync(url);

    // One that did not start or has died is started anew.
    Task<Running> Start() => running is { IsFaulted: false } and not { IsCompleted: true, Result.Browser.IsConnected: false }
        ? running
        : running = Task.Run(StartAsync);

    static async Task<Running> StartAsync()
    {
        var browser = await Chromium.StartAsync(hasWindow: false);
        // Nothing that a page stores or shows is written to the disk.
        var privacy = await browser.CreateBrowserContextAsync();
        var page = await privacy.NewPageAsync();
        var screens = await page.Client.SendAsync<JsonElement>("Emulation.getScreenInfos");
        return new Running(browser, privacy, screens.GetProperty("screenInfos")[0].GetProperty("id").GetString()!, page);
    }

    void Release()
    {
        if (--users == 0)
            EndWhenIdleAsync(idle.Start()).Forget();
    }

    async Task EndWhenIdleAsync(CancellationToken token)
    {
        await Wait.RealSeconds(IdleSeconds, token);
        End();
    }

    void End()
    {
        running?.ContinueWith(started => started.Result.Browser.CloseAsync(), TaskContinuationOptions.OnlyOnRanToCompletion).Ignore();
        running = null;
    }

    sealed class Running(IBrowser browser, IBrowserContext privacy, string screenId, IPage first)
    {
        // Made before anybody asks for it. Only while no other page is open: a newer one hides the others.
        Task<IPage>? next = Task.FromResult(first);

        public IBrowser Browser => browser;

        public string ScreenId => screenId;

        public async Task<IPage> TakePageAsync(bool mayUseCamera)
        {
            var page = await (Interlocked.Exchange(ref next, null) ?? privacy.NewPageAsync());
            await page.Client.SendAsync("Browser.setPermission", new { permission = new { name = "camera" }, setting = mayUseCamera ? "granted" : "denied", browserContextId = privacy.Id });
            return page;
        }

        public void MakePage()
        {
            if (browser.IsConnected)
                next = privacy.NewPageAsync();
        }
    }

    sealed class Use(WebBrowser browser) : IDisposable
    {
        WebBrowser? browser = browser;

        public void Dispose()
        {
            browser?.Release();
            browser = null;
        }
    }
}
