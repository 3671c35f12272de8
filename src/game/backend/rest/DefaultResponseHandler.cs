/*
 * Checks an answer in three steps, status, then empty body, then JSON, and throws an ApiException
 * of the matching kind at the first that fails.
 */
using Newtonsoft.Json;

namespace Game.Backend;

public sealed class DefaultResponseHandler : IResponseHandler
{
    readonly JsonSerializerSettings requiredSettings = new()
    {
        ContractResolver = new CustomRequiredJsonContract(),
        // Dates among the free-form error details stay as they were sent.
        DateParseHandling = DateParseHandling.None,
    };

    public T? HandleResponse<T>(HttpRequest request, HttpResponse response, out string? message)
    {
        message = null;
        // 304 passes because RestService may have put the cached body into such an answer. Without
        // one it fails below as empty.
        if (response.StatusCode is not (>= 200 and < 300 or 304))
            throw new ApiException((NetworkErrorType)ServerErrorMapper.Map(response.StatusCode), response);
        if (string.IsNullOrWhiteSpace(response.Body))
            throw new ApiException(NetworkErrorType.EmptyResponseError, response);
        // When T is string the raw body is the result, with no JSON parsing.
        if (response.Body is T text)
            return text;

        try
        {
            return JsonConvert.DeserializeObject<T>(response.Body, requiredSettings);
        }
        catch (JsonException failure)
        {
            message = failure.Message;
            throw new ApiException(NetworkErrorType.DeserializationError, response);
        }
    }
}
