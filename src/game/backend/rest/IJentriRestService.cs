/*
 * Defines one general Send and a shorthand for each HTTP verb. The shorthands have bodies here and
 * only fix the method, so an implementing class has to supply Send alone. In return they can be
 * called only through a variable of the interface type, not through one of the class.
 */
namespace Game.Backend;

/// <summary>Calls to the app's own back end. Whatever goes wrong comes back in the <see cref="Response{T}"/>; only a cancellation is thrown.</summary>
public interface IJentriRestService
{
    /// <summary>
    /// The default values belong to this declaration. The implementing classes repeat the
    /// parameters without them, so a call through the class type must pass all six.
    /// </summary>
    Task<Response<T>> Send<T>(
        HttpMethod method,
        string path,
        object? payload = null,
        IDictionary<string, string?>? headers = null,
        IReadOnlyDictionary<string, string?>? query = null,
        CancellationToken token = default);

    /// <summary>
    /// Takes no payload and passes null for it, unlike the other shorthands, Delete included.
    /// </summary>
    Task<Response<T>> Get<T>(string path, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Get, path, null, headers, query, token);

    Task<Response<T>> Post<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Post, path, payload, headers, query, token);

    Task<Response<T>> Put<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Put, path, payload, headers, query, token);

    Task<Response<T>> Delete<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Delete, path, payload, headers, query, token);

    Task<Response<T>> Patch<T>(string path, object? payload = null, IDictionary<string, string?>? headers = null, IReadOnlyDictionary<string, string?>? query = null, CancellationToken token = default) =>
        Send<T>(HttpMethod.Patch, path, payload, headers, query, token);
}
