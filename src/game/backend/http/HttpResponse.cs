namespace Game.Backend;

/// <summary>One answer, or what stands in for it when none came: then the status is one of the transport's own.</summary>
public readonly record struct HttpResponse(
    bool Success,
    int StatusCode,
    string? Message,
    string? Url,
    string? Body,
    IReadOnlyDictionary<string, string>? Headers)
{
    public HttpResponse(HttpResponse other, string? body)
        : this(other.Success, other.StatusCode, other.Message, other.Url, body, other.Headers)
    {
    }
}
