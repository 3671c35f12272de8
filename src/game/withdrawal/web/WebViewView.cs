namespace Game.Web;

/// <summary>The bar above a page: where it is from, and the ways back, forward and out.</summary>
public sealed partial class WebViewView : Component
{
    const int MaxUrlLength = 25;

    public event Action? OnCloseClick;

    public event Action? OnBackClick;

    public event Action? OnForwardClick;

    public void SetNavigationButtons(bool canGoBack, bool canGoForward) => (back.Interactable, forward.Interactable) = (canGoBack, canGoForward);

    public void UpdateUrlText(string url)
    {
        var shown = url.Length > MaxUrlLength ? url[..MaxUrlLength] + "..." : url;
        address.Text = shown;
        secure.Object.IsActive = url.StartsWith("https://", StringComparison.Ordinal);
    }
}
