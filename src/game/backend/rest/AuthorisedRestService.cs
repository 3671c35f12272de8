/*
 * Wraps another service and puts the stored token into the Authorization header before it passes
 * the call on.
 */
namespace Game.Backend;

/// <summary>Adds the player's access token, when one is stored.</summary>
public sealed class AuthorisedRestService(IJentriRestService restService) : IJentriRestService
{
    public Task<Response<T>> Send<T>(
        HttpMethod method,
        string path,
        object? payload,
        IDictionary<string, string?>? headers,
        IReadOnlyDictionary<string, string?>? query,
        CancellationToken token)
    {
        headers ??= new Dictionary<string, string?>();
        // Looked up on each call, so one instance follows a change of token. Without one the
        // headers go on unchanged.
        if (TokenStorage.TryGetAccessToken(out var accessToken))
            headers["Authorization"] = "Bearer " + accessToken;
        return restService.Send<T>(method, path, payload, headers, query, token);
    }
}
