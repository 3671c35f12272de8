namespace Game.Web;

/// <summary>Addresses of web pages, which come from outside.</summary>
public static class WebAddress
{
    /// <summary>Only whole http and https addresses are pages; null for everything else.</summary>
    public static Uri? ToPage(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) ? address : null;

    /// <summary>Without what may be secret: a query, a name, a password.</summary>
    public static string ForLog(string? url) =>
        ToPage(url) is { } page ? page.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped) : "(no web page)";
}
