/*
 * Carries one WHEP session over HTTP. PostOfferAsync sends the offer, returns the SDP answer and
 * keeps the session's address in SessionUrl; DeleteSession uses that address up, so the session is
 * deleted at most once. Dispose can come while the offer is still on its way, in which case
 * PostOfferAsync itself deletes the session when the response arrives. HTTP failures come back as
 * a failed WhepAnswer, but exceptions from the HTTP service while posting reach the caller.
 */
using System.Diagnostics;
using System.Text;
using ContentType = Game.Backend.ContentType;

namespace Game.Video;

/// <summary>One WHEP session: an offer posted, an answer in the response, and the session deleted at the end.</summary>
public sealed class WhepSignaling(IHttpService http, string endpointUrl, string? accessToken, bool verbose) : IDisposable
{
    const string LocationHeader = "Location", LinkHeader = "Link", AuthorizationHeader = "Authorization";
    const int ErrorBodyLogLength = 300;

    /// <summary>
    /// The form of the endpoint for logs; requests use endpointUrl itself.
    /// </summary>
    readonly string shownUrl = StreamAddress.ForLog(endpointUrl);
    bool disposed;

    /// <summary>Where the session can be ended; null before there is one, and once its end is under way.</summary>
    public string? SessionUrl { get; private set; }

    public async Task<WhepAnswer> PostOfferAsync(string offer, CancellationToken token)
    {
        LogVerbose($"POST {shownUrl}\n{offer}");
        var payload = HttpPayload.FromBytes(Encoding.UTF8.GetBytes(offer), ContentType.Sdp);
        var start = Stopwatch.GetTimestamp();
        var response = await http.SendAsync(new HttpRequest(Backend.HttpMethod.Post, endpointUrl, "", payload, CreateAuthHeaders(endpointUrl)), token);
        var ms = (long)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        LogVerbose($"{response.StatusCode} {response.Message}\n{response.Body}");
        if (!response.Success)
        {
            Debug.LogWarning($"[WHEP] POST {shownUrl} -> {response.StatusCode} {response.Message} in {ms}ms, body: {Truncate(response.Body, ErrorBodyLogLength)}");
            return WhepAnswer.Failed($"WHEP POST failed: {response.StatusCode} {response.Message}");
        }
        // A success status isn't enough: without a body there is no description to apply to the
        // peer.
        if (string.IsNullOrWhiteSpace(response.Body))
        {
            Debug.LogWarning($"[WHEP] POST {shownUrl} -> {response.StatusCode} in {ms}ms without an SDP answer");
            return WhepAnswer.Failed($"WHEP POST {response.StatusCode} without an SDP answer");
        }
        // Set before the check of disposed, as DeleteSession below needs it. Null when the server
        // sent no usable Location, and then there is nothing to delete.
        SessionUrl = ResolveSessionUrl(endpointUrl, FindHeader(response.Headers, LocationHeader));
        Debug.Log($"[WHEP] POST {shownUrl} -> {response.StatusCode} in {ms}ms session={StreamAddress.ForLog(SessionUrl)} ice_servers={DescribeIceServers(FindHeader(response.Headers, LinkHeader))}");
        // Dispose ran during the request and found no SessionUrl yet, so the session that the
        // server has just made must be ended here.
        if (!disposed)
            return WhepAnswer.Succeeded(response.Body);
        DeleteSession();
        return WhepAnswer.Failed("WHEP session closed while negotiating");
    }

    /// <summary>Ends the session on the server, without waiting for it.</summary>
    public void DeleteSession()
    {
        if (SessionUrl is not { } session)
            return;
        // Cleared before the request starts, so a second call finds nothing to do.
        SessionUrl = null;
        Delete(session).Forget();
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        DeleteSession();
    }

    /// <summary>
    /// Header names are compared without regard to case. With no match, the default pair gives a
    /// null Value.
    /// </summary>
    public static string? FindHeader(IReadOnlyDictionary<string, string>? headers, string name) =>
        headers?.FirstOrDefault(header => string.Equals(header.Key, name, StringComparison.OrdinalIgnoreCase)).Value;

    /// <summary>
    /// Location may be relative to the endpoint. For an endpoint path of /live/whep, "/session/7"
    /// gives /session/7 and "session/7" gives /live/session/7 on the same host; an absolute address
    /// stands as it is. Null when either can't be parsed.
    /// </summary>
    public static string? ResolveSessionUrl(string endpointUrl, string? location) =>
        !string.IsNullOrWhiteSpace(location) && Uri.TryCreate(endpointUrl, UriKind.Absolute, out var endpoint) && Uri.TryCreate(endpoint, location.Trim(), out var session)
            ? session.AbsoluteUri
            : null;

    /// <summary>
    /// Only for the log. A header such as &lt;stun:a&gt;; rel="ice-server", &lt;turn:b&gt;;
    /// rel="ice-server" gives "stun:a,turn:b"; entries without that relation are left out.
    /// </summary>
    public static string DescribeIceServers(string? link)
    {
        var servers = new List<string>();
        foreach (var entry in (link ?? "").Split(','))
        {
            // IndexOf gives -1 without a "<", so start becomes 0 and end is forced to -1, which
            // skips the entry.
            int start = entry.IndexOf('<') + 1, end = start == 0 ? -1 : entry.IndexOf('>', start);
            if (end >= 0 && entry.Contains("ice-server", StringComparison.OrdinalIgnoreCase))
                servers.Add(entry[start..end].Trim());
        }
        return servers.Count == 0 ? "none" : string.Join(',', servers);
    }

    public static string Truncate(string? text, int length) =>
        string.IsNullOrEmpty(text) ? "<empty>" : text.Length > length ? text[..length] + "..." : text;

    /// <summary>The token is for the endpoint alone: the server may name another host for the session, which must not learn it.</summary>
    Dictionary<string, string?> CreateAuthHeaders(string url) =>
        accessToken is not null && StreamAddress.HasSameOrigin(endpointUrl, url) ? new() { [AuthorizationHeader] = "Bearer " + accessToken } : [];

    /// <summary>
    /// Passes no cancellation token, so ending the negotiation doesn't stop the delete. Exceptions
    /// are caught here because nobody awaits this task.
    /// </summary>
    async Task Delete(string session)
    {
        var shown = StreamAddress.ForLog(session);
        try
        {
            // The headers are made for the session's own address, which leaves the token out if
            // its origin differs from the endpoint's.
            var response = await http.SendAsync(new HttpRequest(Backend.HttpMethod.Delete, session, "", headers: CreateAuthHeaders(session)));
            LogVerbose($"DELETE {shown}: {response.StatusCode} {response.Message}");
        }
        catch (Exception e)
        {
            Debug.LogWarning($"[WHEP] DELETE {shown} failed: {e.Message}");
        }
    }

    void LogVerbose(string text)
    {
        if (verbose)
            Debug.Log("WHEP → " + text);
    }
}
