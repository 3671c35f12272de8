using Practice.Tests;

namespace Game.Tests.Web;

/// <summary>The browser inside the game, in the hands of the test.</summary>
sealed class InnerPage
{
    OpenWebViewPanel page;

    public InnerPage()
    {
        Scene.FindFirst<WebViewPanel>()!.Object.Destroy();
        Loop.Step();
        Mediator.Subscribe<OpenWebViewPanel>(message => (page, Address) = (message, message.Url));
        Mediator.Subscribe<CloseWebViewPanel>(_ => Die());
    }

    /// <summary>The page that is open.</summary>
    public string? Address { get; private set; }

    public void Die(bool hasFailed = false)
    {
        if (Address is null)
            return;
        Address = null;
        Mediator.Raise(new WebViewPanelClosed(page.SessionId, hasFailed));
    }

    /// <summary>The player wants to close the page, and may be asked first.</summary>
    public async Task LeaveAsync()
    {
        if (await page.UserCloseCondition!(default))
            Die();
    }

    /// <summary>Presses a button of the page. Nobody waits for what follows.</summary>
    public void Press(TestServer server, string action) =>
        Task.Run(() => server.Http.PostAsync(Address, new FormUrlEncodedContent([new("action", action)]))).ContinueWith(answer => answer.Exception);
}
