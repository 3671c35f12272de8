using PuppeteerSharp;

namespace Game.Web.Browser;

/// <summary>Tells a tab what to do, one thing after the other and without waiting for its answers. From any thread.</summary>
sealed class TabLine(ICDPSession tab)
{
    readonly Lock gate = new();
    Task last = Task.CompletedTask;

    public void Send(string method, object? arguments = null)
    {
        lock (gate)
            last = SendAfterAsync(last, method, arguments);
    }

    /// <summary>From now on the tab asks for its pages in the language of the game.</summary>
    public void UseGameLanguage() =>
        Send("Emulation.setUserAgentOverride", new { userAgent = "", acceptLanguage = StringDatabase.Instance.SelectedLocale.Code });

    // A finger that is lifted before it was put down would stay on the page for good, so the order counts.
    async Task SendAfterAsync(Task before, string method, object? arguments)
    {
        await before.ConfigureAwait(false);
        try
        {
            await tab.SendAsync(method, arguments, waitForCallback: false).ConfigureAwait(false);
        }
        catch (Exception)
        {
            // The tab has gone; its end is told elsewhere.
        }
    }
}
