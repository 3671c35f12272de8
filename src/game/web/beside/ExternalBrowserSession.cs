namespace Game.Web;

/// <summary>Shows pages in the browser that the player uses every day. It tells nobody when he is done, so he says it himself, or comes back to a minimised game.</summary>
public sealed class ExternalBrowserSession : IExternalBrowserSession
{
    const string LogPrefix = "[ExternalBrowser]";

    bool awaitingReturn, leftApp;

    public event Action? AppResumed;

    public event Action<string>? OpenFailed;

    public void OpenUrl(string url)
    {
        Close();
        Debug.Log($"{LogPrefix} Opening in device browser: {WebAddress.ForLog(url)}");
        awaitingReturn = true;
        Application.FocusChanged += OnFocusChanged;
        BackToGameCard.Show(ReportReturn);
        OpenAsync(url).Forget();
    }

    /// <summary>The page stays: it is not ours to close.</summary>
    public void Close()
    {
        if (!awaitingReturn)
            return;
        awaitingReturn = leftApp = false;
        Application.FocusChanged -= OnFocusChanged;
        BackToGameCard.Hide();
    }

    /// <summary>The player is back.</summary>
    public void ReportReturn()
    {
        Close();
        AppResumed?.Invoke();
    }

    async Task OpenAsync(string url)
    {
        if (await Application.OpenUrlAsync(url) || !awaitingReturn)
            return;
        Close();
        OpenFailed?.Invoke("there is no browser");
    }

    void OnFocusChanged(bool focused)
    {
        if (focused && leftApp)
            ReportReturn();
        else
            leftApp = !focused;
    }
}
