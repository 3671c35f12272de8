using Practice.Tests;

namespace Game.Tests.Shop;

/// <summary>The browser beside the game, in the hands of the test.</summary>
sealed class PaymentPage : IExternalBrowserSession
{
    public event Action? AppResumed;

    public event Action<string>? OpenFailed;

    /// <summary>The page that is open.</summary>
    public string? Address { get; private set; }

    /// <summary>Why no page opens.</summary>
    public string? Fault { get; set; }

    public void OpenUrl(string url)
    {
        if (Fault is null)
            Address = url;
        else
            OpenFailed?.Invoke(Fault);
    }

    public void Close() => Address = null;

    /// <summary>The player closes the page, or the browser dies.</summary>
    public void Leave()
    {
        Address = null;
        AppResumed?.Invoke();
    }

    /// <summary>Presses a button of the page. Nobody waits for what follows.</summary>
    public void Press(TestServer server, string action) =>
        Task.Run(() => server.Http.PostAsync(Address, new FormUrlEncodedContent([new("action", action)]))).ContinueWith(answer => answer.Exception);
}
