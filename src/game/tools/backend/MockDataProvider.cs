using Newtonsoft.Json;

namespace Game.Tools;

/// <summary>Lets files or a mock server answer the calls that the configuration names; all others go their way.</summary>
public sealed class MockDataProvider(IHttpService httpService, MockConfiguration configuration) : IHttpService
{
    const string ResponseNameHeader = "x-mock-response-name", TokenHeader = "Authorization";

    public async Task<HttpResponse> SendAsync(HttpRequest request, CancellationToken token)
    {
        if (request.BaseUrl != AppDeclinationManager.AppDeclination.ActiveUrl || Find(request) is not var (endpoint, json))
            return await httpService.SendAsync(request, token);

        Debug.LogInfo($"[MockDataProvider] Using mock data for {request.Method} {request.Path}");
        if (endpoint.UseMockEndpoint == MockEndpointType.MockServer && configuration.MockServerUrl.Length > 0)
            return await httpService.SendAsync(ToMockServer(request, endpoint), token);
        try
        {
            var errors = Json.Read<ResponseDto<object>>(json)?.Errors;
            var isSuccess = errors is not { Count: > 0 };
            return new(isSuccess, isSuccess ? 200 : errors![0].BusinessCode, "mocked by resources", request.BuildUrl(), json, null);
        }
        catch (JsonException mistake)
        {
            // What changes something is not done for real when a tester believes that it is not.
            var isRead = request.Method == Backend.HttpMethod.Get;
            Debug.LogWarning($"[MockDataProvider] {endpoint.JsonFile}.json is no answer{(isRead ? ", the back end is asked" : "")}: {mistake.Message}");
            return isRead ? await httpService.SendAsync(request, token) : new(false, 422, mistake.Message, request.BuildUrl(), null, null);
        }
    }

    // The file is read anew each time: whoever edits it need not start the game again.
    (MockEndpointConfig Endpoint, string Json)? Find(HttpRequest request)
    {
        var endpoint = configuration.Endpoints.FirstOrDefault(one => one.UseMock && one.Method == request.Method && one.UriPath.Trim('/') == request.Path);
        var file = Path.Combine(AppContext.BaseDirectory, "assets", configuration.MockDataFolder, endpoint?.JsonFile + ".json");
        return endpoint is not null && File.Exists(file) && File.ReadAllText(file) is { Length: > 0 } json ? (endpoint, json) : null;
    }

    HttpRequest ToMockServer(HttpRequest request, MockEndpointConfig endpoint)
    {
        var headers = HeaderUtility.MergeHeaders(request.Headers, new Dictionary<string, string?>
        {
            [ResponseNameHeader] = endpoint.MockSuccess ? "success" : request.Path + "_server_error",
        });
        // The player's token is for the back end: it does not leave this machine for another server.
        if (!StreamAddress.IsOnThisMachine(configuration.MockServerUrl))
            headers.Remove(TokenHeader);
        return new(request.Method, configuration.MockServerUrl, request.Path, request.Payload ?? default, headers, request.Query);
    }
}
