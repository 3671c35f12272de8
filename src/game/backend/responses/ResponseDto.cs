/*
 * Gives the shapes into which answers are read: a list of errors, with typed data beside it.
 */
using Newtonsoft.Json;

namespace Game.Backend;

/// <summary>The envelope around every answer of the back end.</summary>
public class ResponseDto
{
    /// <summary>
    /// JentriResponseHandler also compares member names with this, so both must agree.
    /// </summary>
    public const string ErrorsJsonName = "errors";

    [JsonProperty(ErrorsJsonName)]
    public List<ErrorDto>? Errors { get; init; }
}

public sealed class ResponseDto<T> : ResponseDto
{
    public T? Data { get; init; }
}

public sealed class ErrorDto
{
    [JsonProperty("code")]
    public int BusinessCode { get; init; }

    public string? Message { get; init; }

    public Dictionary<string, object?>? Details { get; init; }
}
