/*
 * Sends a request through HttpClient and turns the outcome into an HttpResponse. Failures while
 * sending or reading come back as unsuccessful responses with a status chosen here, so callers
 * check the response and need not catch them. MakeRequest translates the request on the way out,
 * and ReadHeaders gathers the headers on the way back.
 */
namespace Game.Backend;

public sealed class EngineHttpService : IHttpService
{
    // Without a limit, a server that accepts and never answers would stop the start of the app for ever.
    static readonly TimeSpan WholeCallLimit = TimeSpan.FromSeconds(100);

    /// <summary>
    /// A server can send 499 or 408 itself. A failure made here differs in that its body and
    /// headers are null.
    /// </summary>
    const int Cancelled = 499;
    const int ConnectionError = 408;
    const int ProtocolError = 464;
    const int UnexpectedError = 100000;

    readonly HttpClient client;

    public EngineHttpService()
        : this(Network.NewClient(WholeCallLimit))
    {
    }

    internal EngineHttpService(HttpClient client) => this.client = client;

    public async Task<HttpResponse> SendAsync(HttpRequest request, CancellationToken token = default)
    {
        // Stands outside the try: a request without any address throws to the caller, and is not
        // taken for a lost connection by the catch for InvalidOperationException.
        var url = request.BuildUrl();
        try
        {
            using var message = MakeRequest(request, url);
            // This waits for the whole body, not just the headers, so the client's time limit
            // covers both.
            using var answer = await client.SendAsync(message, token);
            var body = await answer.Content.ReadAsStringAsync(token);
            var status = (int)answer.StatusCode;
            // A 304 is a good answer here: its body is in our own cache.
            var success = status < 400;
            var text = success ? "Success" : $"HTTP/{answer.Version} {status} {answer.ReasonPhrase}";
            return new HttpResponse(success, status, text, url, body, ReadHeaders(answer));
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            return Failure(Cancelled, "Cancelled");
        }
        catch (OperationCanceledException)
        {
            // HttpClient reports its own time-out as a cancellation too. The caller's token was
            // ruled out above, so this is the time limit.
            return Failure(ConnectionError, $"No answer within {client.Timeout.TotalSeconds:0} s");
        }
        catch (HttpRequestException failure)
        {
            // An answer that is malformed or beyond a configured limit did come from the other
            // side, so it gets a status of its own; the rest counts as no connection.
            return Failure(failure.HttpRequestError is HttpRequestError.InvalidResponse or HttpRequestError.ConfigurationLimitExceeded ? ProtocolError : ConnectionError, failure.Message);
        }
        catch (Exception failure) when (failure is InvalidDataException or InvalidOperationException)
        {
            // It was packed, and has been damaged on the way: as good as lost.
            return Failure(ConnectionError, failure.Message);
        }
        catch (Exception failure)
        {
            Debug.LogException(failure);
            return Failure(UnexpectedError, failure.Message);
        }

        HttpResponse Failure(int status, string text) => new(false, status, text, url, null, null);
    }

    static HttpRequestMessage MakeRequest(HttpRequest request, string url)
    {
        // The full name is needed because this namespace has an HttpMethod too. Post is sent as
        // POST, since method names are case-sensitive.
        var message = new HttpRequestMessage(new System.Net.Http.HttpMethod(request.Method.ToString().ToUpperInvariant()), url);
        // The constructor of HttpRequest always sets a payload, so even a Get without a body gets
        // 0 bytes of content marked as JSON.
        if (request.Payload is { } payload)
        {
            message.Content = new ByteArrayContent(payload.Bytes ?? []);
            message.Content.Headers.TryAddWithoutValidation("Content-Type", ToMime(payload.Type));
        }

        foreach (var (name, value) in request.Headers ?? new Dictionary<string, string?>())
        {
            // False for names such as Content-Type, which HttpClient accepts only on the content.
            if (message.Headers.TryAddWithoutValidation(name, value ?? ""))
                continue;
            // What describes the body belongs to the content, and the caller's word replaces ours.
            message.Content ??= new ByteArrayContent([]);
            // Adding alone would put a second value beside the one set from the payload.
            message.Content.Headers.Remove(name);
            message.Content.Headers.TryAddWithoutValidation(name, value ?? "");
        }

        return message;
    }

    static Dictionary<string, string> ReadHeaders(HttpResponseMessage answer)
    {
        // Letter case is ignored, so RestCache finds "ETag" when it asks for "etag".
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // Several values of one header become one text. On the same name the content's header
        // wins, as it comes second.
        foreach (var (name, values) in answer.Headers.NonValidated.Concat(answer.Content.Headers.NonValidated))
            headers[name] = values.ToString();
        return headers;
    }

    static string ToMime(ContentType type) => type switch
    {
        ContentType.Json => "application/json",
        ContentType.FormUrlEncoded => "application/x-www-form-urlencoded",
        ContentType.PlainText => "text/plain",
        ContentType.Sdp => "application/sdp",
        _ => "application/octet-stream",
    };
}
