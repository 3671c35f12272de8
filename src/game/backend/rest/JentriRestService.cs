/*
 * Turns the outcome of a plain REST call into a Response. Send adds the client headers, asks for
 * the envelope, and builds the Response from either the envelope or the ApiException. A failure
 * that nobody has handled then goes through Explain, which logs it and sets the player's text.
 * Other exceptions, cancellation among them, pass through to the caller.
 */
namespace Game.Backend;

/// <summary>Says who is calling, opens the envelope, and puts failures into words for the player.</summary>
public sealed class JentriRestService(IRestService restService, ClientInfo client, IResponseMessageProcessor messageProcessor) : IJentriRestService
{
    public async Task<Response<T>> Send<T>(
        HttpMethod method,
        string path,
        object? payload,
        IDictionary<string, string?>? headers,
        IReadOnlyDictionary<string, string?>? query,
        CancellationToken token)
    {
        Response<T> response;
        try
        {
            var result = await restService.Send<ResponseDto<T>>(method, path, payload, EnsureHeaders(headers), query, token);
            // A handled failure has null Data. The empty envelope put in its place has no errors
            // and no data, so Success becomes false with no error codes.
            response = new Response<T>(result.Data ?? new ResponseDto<T>())
            {
                Url = result.HttpRequest.BuildUrl(),
                HandledError = result.ErrorHandled,
            };
        }
        catch (ApiException failure)
        {
            response = new Response<T>(failure);
        }

        if (!response.Success && !response.HandledError)
            Explain(response);
        return response;
    }

    /// <summary>
    /// Built for each call, so a change of locale shows in the next request.
    /// </summary>
    Dictionary<string, string?> EnsureHeaders(IDictionary<string, string?>? headers) => HeaderUtility.MergeHeaders(headers, new Dictionary<string, string?>
    {
        ["X-Platform"] = client.Platform,
        ["X-App-Version"] = client.AppVersion,
        ["X-Device"] = client.Device,
        ["X-Device-Os"] = client.DeviceOs,
        ["Accept-Language"] = StringDatabase.Instance.SelectedLocale.Code,
    });

    void Explain(Response response)
    {
        var messages = messageProcessor.GetMessage(response, out var businessErrors, out _);
        if (businessErrors.Count > 0)
            Debug.LogWarning("BUSINESS ERRORS:\n" + messages.LogMessage);
        else
            Debug.LogError("ERRORS:\n" + messages.LogMessage);
        // Replaces the raw "[code]: message" lines that the Response constructor collected.
        response.ErrorMessage = messages.ResponseMessage;
    }
}
