using System.Text.RegularExpressions;

namespace Game.Video;

static partial class StreamAddress
{
    // With an end to the name: a long word without an address would be searched anew from each of its letters.
    [GeneratedRegex("""[a-z][a-z0-9+.-]{0,30}://[^\s'"]+""", RegexOptions.IgnoreCase)]
    static partial Regex AnyAddress { get; }

    /// <summary>The address as a log may show it: without user, password and query.</summary>
    public static string ForLog(string? address)
    {
        if (string.IsNullOrWhiteSpace(address))
            return "n/a";
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Host != "" && !uri.AbsolutePath.Contains('@'))
            return uri.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped) + (uri.Query == "" ? "" : "?...");
        // A password may hold signs that make the address hard to read: what stands before it is kept out, and all when its end is in doubt.
        int end = address.LastIndexOf('@'), query = address.IndexOf('?');
        return query >= 0 && query < end ? "..." : address[(end + 1)..].Split('?')[0];
    }

    /// <summary>Somebody else's words, with every address in them as a log may show it. Of one that is cut off nobody knows what is a password.</summary>
    public static string MaskIn(string text) => AnyAddress.Replace(text, address => address.Value.EndsWith('…') ? "…" : ForLog(address.Value));

    /// <summary>True when the stream comes from this very machine.</summary>
    public static bool IsOnThisMachine(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback;

    public static bool HasSameOrigin(string one, string other) =>
        Uri.TryCreate(one, UriKind.Absolute, out var a) && Uri.TryCreate(other, UriKind.Absolute, out var b)
        && Uri.Compare(a, b, UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0;
}
