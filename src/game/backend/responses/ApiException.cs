namespace Game.Backend;

/// <summary>A failed try on its way through the retry chain; it never reaches a feature.</summary>
public class ApiException(NetworkErrorType type, int statusCode, string? message, string? url, string? body)
    : Exception(message)
{
    public ApiException(NetworkErrorType type, HttpResponse response)
        : this(type, response.StatusCode, response.Message, response.Url, response.Body)
    {
    }

    public NetworkErrorType NetworkErrorType { get; } = type;
    public int StatusCode { get; } = statusCode;
    public string? Url { get; } = url;
    public string? ResponseBody { get; } = body;

    // Where it was thrown is always the same place; a log full of traces hides what happened.
    public override string ToString() => $"{NetworkErrorType} ({StatusCode}): {Message}";
}

/// <summary>A failure about which the back end itself said something.</summary>
public sealed class JentriApiException : ApiException
{
    public JentriApiException(NetworkErrorType type, HttpResponse response, ResponseDto? dto)
        : base(type, response) => ResponseDto = dto;

    public JentriApiException(ApiException inner, ResponseDto? dto)
        : base(inner.NetworkErrorType, inner.StatusCode, inner.Message, inner.Url, inner.ResponseBody) => ResponseDto = dto;

    public ResponseDto? ResponseDto { get; }
}

/// <summary>The failure has been dealt with and the player knows.</summary>
public sealed class HandledNetworkException : Exception;
