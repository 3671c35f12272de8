/*
 * Sends requests to the hosted services and reads their answers. CallAsync makes one exchange and
 * reads JSON from it, while ListenAsync holds a connection open and yields server-sent events as
 * they come. Both build their message with Request, which reads address, device and language anew
 * each time, so a changed language counts from the next call.
 */
using System.Net.Http.Json;
using System.Net.ServerSentEvents;
using System.Runtime.CompilerServices;

namespace Game.Platform;

/// <summary>The way to the hosted services: one call over HTTP for each of their operations.</summary>
public static class HostedConnection
{
    static readonly HttpClient Http = Network.NewClient(TimeSpan.FromSeconds(20));

    /// <summary>Fails with <see cref="HttpRequestException"/>; its status is missing when the service could not be reached.</summary>
    public static async Task<T?> CallAsync<T>(HttpMethod method, string path, object? body = null, CancellationToken token = default)
    {
        using var request = Request(method, path);
        if (body is not null)
            request.Content = JsonContent.Create(body);
        try
        {
            using var response = await Http.SendAsync(request, token);
            response.EnsureSuccessStatusCode();
            return await response.Content.ReadFromJsonAsync<T>(token);
        }
        catch (OperationCanceledException late) when (!token.IsCancellationRequested)
        {
            // HttpClient reports its own timeout as a cancellation. When the caller's token did
            // not ask for it, it becomes the failure that callers handle anyway, without a status.
            throw new HttpRequestException($"{path}: no answer in time", late);
        }
    }

    /// <summary>
    /// The answer is still read as JSON and then dropped, so the body must not be empty.
    /// </summary>
    public static Task CallAsync(HttpMethod method, string path, object? body = null, CancellationToken token = default) =>
        CallAsync<object>(method, path, body, token);

    /// <summary>What a service tells on its own, until the connection ends.</summary>
    public static async IAsyncEnumerable<SseItem<string>> ListenAsync(string path, [EnumeratorCancellation] CancellationToken token)
    {
        using var request = Request(HttpMethod.Get, path);
        // Returns once the headers are in; waiting for the whole body would hold back events until
        // the connection ended.
        using var response = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, token);
        response.EnsureSuccessStatusCode();
        await using var stream = new LimitedStream(await response.Content.ReadAsStreamAsync(token));
        await foreach (var item in SseParser.Create(stream).EnumerateAsync(token))
        {
            // Renewed after each item, so that the limit applies to a message and not to all that
            // a long connection brings.
            stream.Room = Network.LargestMessage;
            yield return item;
        }
    }

    static HttpRequestMessage Request(HttpMethod method, string path) => new(method, $"{AppDeclinationManager.AppDeclination.ActiveUrl}/hosted/{path}")
    {
        Headers = { { "X-Practice-Device", Installation.Id.ToString() }, { "Accept-Language", StringDatabase.Instance.SelectedLocale.Code } },
    };
}
