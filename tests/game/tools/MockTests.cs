/*
 * Tests how MockDataProvider chooses between a file, a mock server and the real back end. The test
 * class is itself the HTTP service beneath the provider: it keeps the request it receives and
 * answers with 299, so that status or a filled field shows that a call was passed on.
 */
using Xunit;
using GameMethod = Game.Backend.HttpMethod;

namespace Game.Tests.Tools;

public sealed class MockTests : IHttpService, IDisposable
{
    const string Data = """{"data": {"games": []}, "errors": []}""", Refusal = """{"errors": [{"code": 1200, "message": "no"}]}""", Rubbish = "{ games";

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    HttpRequest? sent;

    /// <summary>
    /// A file with an error answers with that error's code, here 1200. A file that is empty or
    /// cannot be parsed sends a Get on to the service, hence 299, while a Post ends with 422 and
    /// goes nowhere.
    /// </summary>
    [Theory]
    [InlineData(GameMethod.Get, Data, 200, false)]
    [InlineData(GameMethod.Get, Refusal, 1200, false)]
    [InlineData(GameMethod.Get, Rubbish, 299, true)]
    [InlineData(GameMethod.Get, "", 299, true)]
    [InlineData(GameMethod.Post, Data, 200, false)]
    [InlineData(GameMethod.Post, Rubbish, 422, false)]
    public async Task AFileAnswersAndOnlyAReadingCallGivesWayToTheBackEnd(GameMethod method, string file, int status, bool isAsked)
    {
        File.WriteAllText(Path.Combine(folder, "answer.json"), file);
        var answer = await Ask(method, new() { UseMockEndpoint = MockEndpointType.Resources });
        Assert.Equal(status, answer.StatusCode);
        Assert.Equal(isAsked, sent is not null);
    }

    [Theory]
    [InlineData("http://127.0.0.1:9", true)]
    [InlineData("https://mocks.example.com", false)]
    public async Task OnlyAMockServerOfThisMachineGetsThePlayersToken(string server, bool getsIt)
    {
        // A readable file lies ready, so the request does not go out for want of one.
        File.WriteAllText(Path.Combine(folder, "answer.json"), Data);
        await Ask(GameMethod.Get, new() { MockSuccess = false }, server);
        Assert.Equal(server, sent!.Value.BaseUrl);
        Assert.Equal("api/games_server_error", sent.Value.Headers!["x-mock-response-name"]);
        Assert.Equal(getsIt, sent.Value.Headers.ContainsKey("Authorization"));
    }

    public void Dispose() => Directory.Delete(folder, true);

    Task<HttpResponse> IHttpService.SendAsync(HttpRequest request, CancellationToken token)
    {
        sent = request;
        return Task.FromResult(new HttpResponse(true, 299, null, null, null, null));
    }

    /// <summary>
    /// Overrides the parts of the endpoint that make it match. The path is written with slashes at
    /// both ends and the request without them, so the match must not depend on them.
    /// </summary>
    Task<HttpResponse> Ask(GameMethod method, MockEndpointConfig endpoint, string server = "")
    {
        var mocks = new MockDataProvider(this, new()
        {
            MockServerUrl = server,
            MockDataFolder = folder,
            Endpoints = [endpoint with { UseMock = true, Method = method, UriPath = "/api/games/", JsonFile = "answer" }],
        });
        var headers = new Dictionary<string, string?> { ["Authorization"] = "Bearer secret" };
        return mocks.SendAsync(new(method, FenloLib.Modules.AppDeclination.AppDeclinationManager.AppDeclination.ActiveUrl, "api/games", headers: headers), default);
    }
}
