/*
 * Plays an app against the test server for the other tests. Requests go through SendAsync, which
 * adds the device and, once signed in, the access token. CallAsync and RefusalAsync build on it
 * and unpack the envelope for success and failure. Signing in takes two stages: IdentityAsync gets
 * an identity from the calls under /hosted, then the login exchanges it for a token pair, which
 * TakePair stores for later calls.
 */
using System.Net.Http.Json;
using System.Text.Json;

namespace Practice.Tests;

/// <summary>One app on one device, as the server sees it.</summary>
public sealed class TestApp(TestServer server, string? deviceId = null)
{
    /// <summary>
    /// Two apps without a given id are two devices; pass the same id to make them share one.
    /// </summary>
    readonly string device = deviceId ?? Guid.NewGuid().ToString();

    public string AccessToken { get; set; } = "";
    public string RefreshToken { get; set; } = "";

    public static async Task<TestApp> SignedInAsync(TestServer server, string provider = "guest", string? accountId = null)
    {
        var app = new TestApp(server);
        await app.SignInAsync(provider, accountId);
        return app;
    }

    public async Task SignInAsync(string provider, string? accountId = null)
    {
        var pair = await CallAsync("POST", "/api/auth/login", await IdentityAsync(provider, accountId));
        TakePair(pair);
    }

    /// <summary>Signs in on the phone only.</summary>
    public async Task<object> IdentityAsync(string provider, string? accountId = null)
    {
        // The order matters: the token request names no account, so the server has to know from
        // this call who is signed in on the device.
        var user = await SendAsync("POST", "/hosted/identity/sign-in", new { provider, accountId });
        var token = await SendAsync("POST", "/hosted/identity/token", new { forceRefresh = false });
        return new
        {
            provider,
            token = token.Body.GetProperty("token").GetString(),
            userId = user.Body.GetProperty("userId").GetString(),
        };
    }

    /// <summary>
    /// Both texts are read before either is stored, so a pair lacking one throws and leaves the old
    /// tokens in place.
    /// </summary>
    public void TakePair(JsonElement pair) =>
        (AccessToken, RefreshToken) = (pair.GetProperty("accessToken").GetString()!, pair.GetProperty("refreshToken").GetString()!);

    /// <summary>The data of a call that must succeed.</summary>
    public async Task<JsonElement> CallAsync(string method, string path, object? body = null)
    {
        var (status, answer) = await SendAsync(method, path, body);
        // Only 200 counts as success. The whole answer goes into the exception, so a failing test
        // shows why it was refused.
        return status == 200 ? answer.GetProperty("data") : throw new InvalidOperationException($"{method} {path}: {status} {answer}");
    }

    /// <summary>Status and code of a call that must be refused.</summary>
    public async Task<(int Status, int Code)> RefusalAsync(string method, string path, object? body = null)
    {
        var (status, answer) = await SendAsync(method, path, body);
        // Only the first error is looked at. A refusal without any errors throws here too.
        return status != 200 ? (status, answer.GetProperty("errors")[0].GetProperty("code").GetInt32()) : throw new InvalidOperationException($"{method} {path} went through");
    }

    /// <summary>Whoever plays for cash has to show where he is first.</summary>
    public async Task<string> EnterAsync(string game, int stake)
    {
        // The start of the name decides: "gems…" goes straight to the gem entries, while any other
        // game first sends a proof of place made for this player's own id.
        var isForGems = game.StartsWith("gems");
        if (!isForGems)
            await CallAsync("POST", "/api/geocomply/validations", await ProofOfPlaceAsync((await CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()));
        return (await CallAsync(
            "POST", isForGems ? "/api/games/gem-entries" : "/api/games/cash-entries",
            new { gameConfigId = game, stake, updatedAt = DateTimeOffset.UtcNow })).GetProperty("queueId").GetString()!;
    }

    /// <summary>What the phone says for a player.</summary>
    public async Task<object> ProofOfPlaceAsync(string? playerId) =>
        new { geoResponse = (await SendAsync("POST", "/hosted/location", new { userId = playerId })).Body.GetProperty("data").GetString() };

    public async Task<int> BalanceAsync(string name) => (await CallAsync("GET", "/api/profile/balances")).GetProperty(name).GetInt32();

    public async Task<(int Status, JsonElement Body)> SendAsync(string method, string path, object? body = null)
    {
        // Without a body no content is sent at all, not a JSON null. Property names go out in
        // camel case, so Provider and provider are the same to the server.
        var request = new HttpRequestMessage(new HttpMethod(method), path) { Content = body is null ? null : JsonContent.Create(body) };
        request.Headers.Add("X-Practice-Device", device);
        // An empty token means nobody has signed in yet. On a second sign-in the old token is
        // still sent with the login.
        if (AccessToken != "")
            request.Headers.Add("Authorization", "Bearer " + AccessToken);
        using var response = await server.Http.SendAsync(request);
        // The body is read to its end before the response is disposed of.
        return ((int)response.StatusCode, await TestServer.ReadAsync(response));
    }
}
