namespace Game.Web;

/// <summary>The bar above a page: where it comes from, and the ways back, forward and out.</summary>
public sealed partial class WebViewView : Component
{
    const int MaxUrlLength = 25;

    public event Action? OnCloseClick;

    public event Action? OnBackClick;

    public event Action? OnForwardClick;

    public void SetNavigationButtons(bool canGoBack, bool canGoForward) => (back.Interactable, forward.Interactable) = (canGoBack, canGoForward);

    /// <summary>The host is what a player should read, so it is the brightest.</summary>
    public void UpdateUrlText(string url)
    {
        var text = url.Length > MaxUrlLength ? url[..MaxUrlLength] + "..." : url;
        var host = url.IndexOf("//", StringComparison.Ordinal) + 2;
        var path = text.IndexOf('/', host);
        if (path < 0)
            path = text.Length;
        address.Text = $"{text[..host]}<color=white>{text[host..path]}</color>{text[path..]}";
        ShowLock(url.StartsWith("https:", StringComparison.OrdinalIgnoreCase));
    }
}
