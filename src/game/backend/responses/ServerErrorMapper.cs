/*
 * Keeps the listed HTTP statuses and turns others, such as 502, into -1 (Unknown).
 */
namespace Game.Backend;

public static class ServerErrorMapper
{
    public static int Map(int statusCode) => statusCode switch
    {
        400 or 401 or 402 or 403 or 404 or 408 or 409 or 412 or 422 or 500 or 503 => statusCode,
        _ => (int)NetworkErrorType.Unknown,
    };
}
