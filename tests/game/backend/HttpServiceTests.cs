/*
 * Checks how HttpRequest builds its address and how EngineHttpService turns whatever comes of a
 * request into an HttpResponse. Refusals, broken lines, timeouts and cancellation come back as
 * status codes, while a missing address throws. Most tests put a Line under the HttpClient; the
 * one on size replaces the answer in Network, and the one on damage talks to a socket on this
 * machine, so that real unpacking takes place.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Game.Tests.Backend;

public class HttpServiceTests
{
    [Theory]
    [InlineData("http://a.b/", "/api/x/", null, null, "http://a.b/api/x")]
    [InlineData("", "http://a.b/file.json", null, null, "http://a.b/file.json")]
    [InlineData("http://a.b", null, null, null, "http://a.b")]
    [InlineData("http://a.b", "x", "a b", "ü&=", "http://a.b/x?a%20b=%C3%BC%26%3D")]
    [InlineData("http://a.b", "x", "key", null, "http://a.b/x?key=")]
    public void Addresses_are_joined_with_one_slash_and_an_encoded_query(string address, string? path, string? key, string? value, string expected)
    {
        // Without a key there is no query at all, while a key without a value still yields "key=".
        var query = key is null ? [] : new Dictionary<string, string?> { [key] = value };
        Assert.Equal(expected, new HttpRequest(Game.Backend.HttpMethod.Get, address, path, query: query).BuildUrl());
    }

    [Fact]
    public async Task A_request_without_an_address_is_a_mistake_of_the_caller()
    {
        using var line = new Line();
        // A lone slash without a path counts as no address, and the call throws before anything is
        // sent.
        await Assert.ThrowsAsync<InvalidOperationException>(() => Service(line).SendAsync(new HttpRequest(Game.Backend.HttpMethod.Get, "/", null)));
        Assert.Empty(line.Sent);
    }

    [Fact]
    public async Task The_callers_headers_win_over_those_of_the_body()
    {
        using var line = new Line().Answers(200, "{}");
        await Service(line).SendAsync(new HttpRequest(Game.Backend.HttpMethod.Get, "http://a.b", "x"));
        await Service(line).SendAsync(new HttpRequest(
            Game.Backend.HttpMethod.Patch, "http://a.b", "x", HttpPayload.FromJson("{}"), new Dictionary<string, string?> { ["content-type"] = "text/plain" }));
        // A GET without a body still names JSON as its type. The caller's lower-case
        // "content-type" replaces that of the payload and doesn't stand beside it.
        Assert.Equal(["GET application/json ", "PATCH text/plain {}"], line.Sent.Select(sent => $"{sent.Method} {sent.Headers["Content-Type"]} {sent.Body}"));
    }

    [Fact]
    public async Task Whatever_happens_on_the_line_comes_back_as_an_answer()
    {
        // The answers are used up in this order. The last one stays, so both the silent and the
        // cancelled request hang on it.
        using var line = new Line()
            .Answers(404, "not here").Answers(304, "", ("ETag", "\"1\"")).Breaks().Hangs();
        var service = Service(line);
        var refused = await Send();
        var unchanged = await Send();
        var broken = await Send();
        // The client's own limit of 0.1 seconds ends this one, and it reads 408 like a broken
        // line.
        var silent = await Service(line, seconds: 0.1).SendAsync(Request);
        // The caller gives up after 20 milliseconds, long before the limit of 100 seconds. That
        // has to read 499, not 408.
        using var player = new CancellationTokenSource(TimeSpan.FromMilliseconds(20));
        var cancelled = await Service(line).SendAsync(Request, player.Token);

        Assert.Equal((false, 404, "not here"), (refused.Success, refused.StatusCode, refused.Body));
        // 304 counts as a success, and headers are found whatever the case of their names.
        Assert.Equal((true, 304, "\"1\""), (unchanged.Success, unchanged.StatusCode, unchanged.Headers!["etag"]));
        Assert.Equal((false, 408), (broken.Success, broken.StatusCode));
        Assert.Equal((false, 408), (silent.Success, silent.StatusCode));
        Assert.Equal((false, 499, "Cancelled"), (cancelled.Success, cancelled.StatusCode, cancelled.Message));

        Task<HttpResponse> Send() => service.SendAsync(Request);
    }

    [Fact]
    public async Task An_answer_that_is_too_large_is_none()
    {
        // One byte over the limit. The message itself has status 200, so the 464 is the client's
        // own verdict.
        Network.Replacement = (_, _) => Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent(new byte[Network.LargestAnswer + 1]) });
        try
        {
            var answer = await new EngineHttpService().SendAsync(Request);
            Assert.Equal((false, 464, null), (answer.Success, answer.StatusCode, answer.Body));
        }
        finally
        {
            // The replacement is shared, so leaving it set would give the huge answer to later
            // tests too.
            Network.Replacement = null;
        }
    }

    [Theory]
    [InlineData("gzip")]
    [InlineData("br")]
    public async Task An_answer_that_is_damaged_on_the_way_is_none(string packing)
    {
        // Port 0 lets the system pick a free one; LocalEndpoint tells which after the start.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var answering = AnswerAsync();
        var answer = await new EngineHttpService().SendAsync(new HttpRequest(Game.Backend.HttpMethod.Get, $"http://{server.LocalEndpoint}", "x"));
        await answering;
        Assert.Equal((false, 408), (answer.Success, answer.StatusCode));

        async Task AnswerAsync()
        {
            using var client = await server.AcceptTcpClientAsync();
            // The body has exactly the 11 bytes announced, so the transfer is complete and it is
            // the unpacking that fails.
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Encoding: {packing}\r\nContent-Length: 11\r\n\r\nnot packed!"));
        }
    }

    static HttpRequest Request => new(Game.Backend.HttpMethod.Get, "http://a.b", "x");

    static EngineHttpService Service(Line line, double seconds = 100) => new(new HttpClient(line) { Timeout = TimeSpan.FromSeconds(seconds) });
}
