/*
 * Runs the default handler first and then looks for errors in the envelope. A failed answer with a
 * body is read a second time, leniently, and leaves as a JentriApiException that carries the
 * envelope.
 */
using Newtonsoft.Json;

namespace Game.Backend;

/// <summary>Reads the back end's errors out of the envelope, also when the rest of the answer is in disorder.</summary>
public sealed class JentriResponseHandler(IResponseHandler defaultResponseHandler) : IResponseHandler
{
    /// <summary>
    /// Trouble in a member such as "data" is marked as handled and reading goes on. Trouble
    /// reported for "errors" itself is not, and ends in a JsonException.
    /// </summary>
    readonly JsonSerializerSettings handledErrorSettings = new()
    {
        MissingMemberHandling = MissingMemberHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        Error = (_, args) => args.ErrorContext.Handled =
            !string.Equals(args.ErrorContext.Member?.ToString(), ResponseDto.ErrorsJsonName, StringComparison.OrdinalIgnoreCase),
    };

    public T? HandleResponse<T>(HttpRequest request, HttpResponse response, out string? message)
    {
        T? data;
        try
        {
            data = defaultResponseHandler.HandleResponse<T>(request, response, out message);
        }
        catch (ApiException failure) when (!string.IsNullOrEmpty(failure.ResponseBody))
        {
            ResponseDto? envelope;
            try
            {
                // Null when T is not an envelope type; the exception below then carries no
                // envelope.
                envelope = JsonConvert.DeserializeObject<T>(failure.ResponseBody, handledErrorSettings) as ResponseDto;
            }
            catch (JsonException unreadable)
            {
                message = unreadable.Message;
                // Throws the first failure, since a bare throw here would send on the
                // JsonException and lose the status.
                throw failure;
            }

            throw new JentriApiException(failure, envelope);
        }

        // Errors count as a failure also on status 200.
        if (data is ResponseDto { Errors.Count: > 0 } withErrors)
            throw new JentriApiException(NetworkErrorType.ResponseError, response, withErrors);
        return data;
    }
}
