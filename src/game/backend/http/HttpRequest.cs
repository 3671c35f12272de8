/*
 * Holds the parts of one call and joins them into its address. EngineHttpService sends to that
 * text and returns it as the response's address, which RestCache uses as its key; the same query
 * in another order is therefore another entry.
 */
namespace Game.Backend;

public readonly record struct HttpRequest
{
    public HttpRequest(
        HttpMethod method,
        string? baseUrl,
        string? path,
        HttpPayload payload = default,
        IDictionary<string, string?>? headers = null,
        IReadOnlyDictionary<string, string?>? query = null)
    {
        Method = method;
        // Slashes at the ends go, so that BuildUrl can put exactly one between: "host/" and
        // "/api/x" give "host/api/x".
        BaseUrl = baseUrl?.Trim('/') ?? "";
        Path = path?.Trim('/') ?? "";
        Payload = payload;
        Headers = headers;
        Query = query;
    }

    public HttpMethod Method { get; }
    public string BaseUrl { get; }
    public string Path { get; }
    public IReadOnlyDictionary<string, string?>? Query { get; }

    /// <summary>Shared, not copied: a later try of the same call sends what was changed here.</summary>
    public IDictionary<string, string?>? Headers { get; }

    public HttpPayload? Payload { get; }

    public string BuildUrl()
    {
        // The default value of this struct skips the constructor and leaves both texts null, so
        // null is tested here too.
        if (string.IsNullOrEmpty(BaseUrl) && string.IsNullOrEmpty(Path))
            throw new InvalidOperationException("result endpoint cannot be null or empty");

        // Either part may stand alone, so a path can hold the full address.
        var address = string.IsNullOrEmpty(BaseUrl) ? Path
            : string.IsNullOrEmpty(Path) ? BaseUrl
            : $"{BaseUrl}/{Path}";
        if (Query is not { Count: > 0 })
            return address;

        // Escaping keeps a "&" or "=" inside a value from splitting the query: "a&b" becomes
        // "a%26b". A null value leaves "key=".
        var pairs = Query.Select(pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value ?? "")}");
        return $"{address}?{string.Join('&', pairs)}";
    }
}
