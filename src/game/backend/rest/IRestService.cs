/*
 * Describes calls that return a RestResult or throw. Success false with ErrorHandled true means
 * that the guard or the retry policy has dealt with the failure, so the caller has nothing left to
 * report. JentriRestService builds on this and turns both the result and the exception into a
 * Response.
 */
namespace Game.Backend;

/// <summary>How a call ended. The headers are there only with an answer from the line.</summary>
public readonly record struct RestResult<T>(
    bool Success,
    HttpRequest HttpRequest,
    T? Data,
    bool ErrorHandled = false,
    IReadOnlyDictionary<string, string>? Headers = null);

/// <summary>Plain REST calls. A failure on which the retry chain gives up leaves them as an <see cref="ApiException"/>.</summary>
public interface IRestService
{
    /// <summary>
    /// T is the type of the whole body, not of the data in an envelope: JentriRestService asks for
    /// ResponseDto&lt;T&gt; here to get at T.
    /// </summary>
    Task<RestResult<T>> Send<T>(
        HttpMethod method,
        string path,
        object? payload = null,
        IDictionary<string, string?>? headers = null,
        IReadOnlyDictionary<string, string?>? query = null,
        CancellationToken token = default);

    /// <summary>
    /// Like the other shorthands it ends in Send, so guard, cache and retries apply to it in the
    /// same way.
    /// </summary>
    Task<RestResult<T>> Get<T>(string path, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Get, path, null, headers, query, token);

    Task<RestResult<T>> Post<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Post, path, payload, headers, query, token);

    Task<RestResult<T>> Put<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Put, path, payload, headers, query, token);

    /// <summary>
    /// Accepts a payload, which Send passes on as it does for Post.
    /// </summary>
    Task<RestResult<T>> Delete<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Delete, path, payload, headers, query, token);

    Task<RestResult<T>> Patch<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Patch, path, payload, headers, query, token);
}
