/*
 * Checks over HTTP the rules that hold for the server as a whole: the envelope of data and errors,
 * tags, maintenance, faults, foreign origins, files and events. Nearly every test starts a server
 * of its own, changes its behaviour through SwitchAsync where needed, and then looks at status,
 * headers or body. The test about the server's end starts PracticeServer directly, because it
 * needs its own folder and a faster clock.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Text.Json;
using System.Text.RegularExpressions;
using Xunit;

namespace Practice.Tests;

public class RulesTests
{
    [Fact]
    public async Task A_success_has_data_and_a_tag_that_spares_the_second_answer()
    {
        await using var server = await TestServer.StartAsync();
        var first = await server.Http.GetAsync("/api/app-config/startup");
        var answer = await TestServer.ReadAsync(first);
        Assert.Equal("0.0.0.0", answer.GetProperty("data").GetProperty("appVersion").GetProperty("minSupportedVersion").GetString());
        Assert.Empty(answer.GetProperty("errors").EnumerateArray());

        // A default header goes out with each later request of this client, so the call after the
        // switch carries this old tag as well.
        server.Http.DefaultRequestHeaders.IfNoneMatch.Add(first.Headers.ETag!);
        var second = await server.Http.GetAsync("/api/app-config/startup");
        Assert.Equal((HttpStatusCode.NotModified, first.Headers.ETag), (second.StatusCode, second.Headers.ETag));

        // The old tag is still sent, so a 200 proves that the changed setting has made it stale. A
        // tag that ignored the switch would give 304 again.
        await server.SwitchAsync(new { minSupportedVersion = "9.0.0.0" });
        Assert.Equal(HttpStatusCode.OK, (await server.Http.GetAsync("/api/app-config/startup")).StatusCode);
    }

    /// <summary>
    /// The HTTP status and the code in the envelope are compared separately because they can
    /// differ: an unknown format answers 422 but carries 400.
    /// </summary>
    [Theory]
    [InlineData("GET", "/api/nowhere", 404, 404)]
    [InlineData("GET", "/journeys/missions", 401, 401)]
    [InlineData("GET", "/api/app-config/translations?format=xml", 422, 400)]
    public async Task Refusals_carry_their_code_in_the_envelope(string method, string path, int status, int code)
    {
        await using var server = await TestServer.StartAsync();
        var response = await server.Http.SendAsync(new HttpRequestMessage(new HttpMethod(method), path));
        var answer = await TestServer.ReadAsync(response);
        Assert.Equal((status, code), ((int)response.StatusCode, answer.GetProperty("errors")[0].GetProperty("code").GetInt32()));
        Assert.Equal(JsonValueKind.Null, answer.GetProperty("data").ValueKind);
    }

    [Fact]
    public async Task Maintenance_closes_the_game_before_the_token_is_looked_at_but_not_the_public_calls()
    {
        await using var server = await TestServer.StartAsync();
        await server.SwitchAsync(new { maintenance = new { message = "Back soon", minutes = 5 } });

        var refusal = (await server.Http.GetFromJsonAsync<JsonElement>("/api/maintenance")).GetProperty("data");
        Assert.Equal("Back soon", refusal.GetProperty("message").GetString());
        // The end is set five minutes ahead and only four are asked for, which leaves a minute for
        // a slow run.
        Assert.True(refusal.GetProperty("expectedEndAt").GetDateTimeOffset() > DateTimeOffset.UtcNow.AddMinutes(4));
        // No token is sent here. Were the token looked at first, this would be 401 and not 2800.
        var closed = await TestServer.ReadAsync(await server.Http.GetAsync("/journeys/missions"));
        Assert.Equal(2800, closed.GetProperty("errors")[0].GetProperty("code").GetInt32());

        // A null lifts the maintenance, and the same call then gets as far as the missing token.
        // The cast is needed because an anonymous type cannot infer a property from a bare null.
        await server.SwitchAsync(new { maintenance = (object?)null });
        Assert.Equal(HttpStatusCode.Unauthorized, (await server.Http.GetAsync("/journeys/missions")).StatusCode);
    }

    [Theory]
    [InlineData("practice.example", null, HttpStatusCode.Forbidden)]
    [InlineData(null, "http://practice.example", HttpStatusCode.Forbidden)]
    [InlineData(null, "own", HttpStatusCode.OK)]
    public async Task No_foreign_web_page_may_drive_the_server(string? host, string? origin, HttpStatusCode expected)
    {
        await using var server = await TestServer.StartAsync();
        var request = new HttpRequestMessage(HttpMethod.Get, "/practice/control");
        // With null the client fills in the host from the address it calls, so the cases with an
        // origin have a matching host.
        request.Headers.Host = host;
        if (origin is not null)
        {
            // The address is known only once the server runs, while attribute arguments must be
            // constants; "own" is therefore exchanged here.
            request.Headers.Add("Origin", origin == "own" ? server.Address : origin);
        }

        Assert.Equal(expected, (await server.Http.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task Faults_strike_as_often_as_they_were_set()
    {
        await using var server = await TestServer.StartAsync();
        // The startup path fits both patterns. The pings below use up the two strikes of the wider
        // one first, so only the drop is left for that path.
        await server.SwitchAsync(new
        {
            faults = new object[]
            {
                new { on = "GET /api/*", times = 2, status = 503, code = 7 },
                new { on = "GET /api/app-config/startup", times = 1, drop = true },
            },
        });
        // This switch names no faults, and those set before must survive it, or the first ping
        // below would already give 200.
        await server.SwitchAsync(new { latencyMs = 1 });

        var codes = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            codes.Add((int)(await server.Http.GetAsync("/api/ping")).StatusCode);
        }

        Assert.Equal([503, 503, 200], codes);
        // A dropped connection yields no status at all, so the client throws. With times = 1 the
        // next call goes through.
        await Assert.ThrowsAsync<HttpRequestException>(() => server.Http.GetAsync("/api/app-config/startup"));
        Assert.Equal(HttpStatusCode.OK, (await server.Http.GetAsync("/api/app-config/startup")).StatusCode);
    }

    [Fact]
    public async Task Texts_come_as_csv_and_json_and_pictures_as_png()
    {
        await using var server = await TestServer.StartAsync();
        Assert.StartsWith("Key,English (EN),es", await server.Http.GetStringAsync("/api/app-config/translations?format=csv"));
        var again = new HttpRequestMessage(HttpMethod.Get, "/api/app-config/translations?format=csv");
        // A request message can be sent only once, so a separate call fetches the tag and just the
        // address is shared.
        again.Headers.IfNoneMatch.Add((await server.Http.GetAsync(again.RequestUri)).Headers.ETag!);
        Assert.Equal(HttpStatusCode.NotModified, (await server.Http.SendAsync(again)).StatusCode);
        var texts = await server.Http.GetFromJsonAsync<JsonElement>("/api/app-config/translations?format=json");
        Assert.Equal("CANCEL", texts.GetProperty("en").GetProperty("shared_cancel").GetString());

        var picture = await server.Http.GetAsync("/files/avatar-fox.png");
        Assert.Equal(new MediaTypeHeaderValue("image/png"), picture.Content.Headers.ContentType);
        // These are the first four bytes of the PNG signature, so the content is checked and not
        // only its declared type.
        Assert.Equal([0x89, 0x50, 0x4E, 0x47], (await picture.Content.ReadAsByteArrayAsync())[..4]);
        // The encoded slash keeps the client from resolving the two dots itself, so the path
        // reaches the server as written.
        Assert.Equal(HttpStatusCode.NotFound, (await server.Http.GetAsync("/files/..%2Fschema.png")).StatusCode);
    }

    [Fact]
    public async Task A_server_that_an_app_has_started_ends_after_the_last_app()
    {
        var folder = Directory.CreateTempSubdirectory("practice-").FullName;
        var clock = new TestClock(speed: 10);
        await using (var server = await PracticeServer.StartAsync(0, folder, clock, endsWithApps: true))
        {
            using var http = new HttpClient { BaseAddress = new Uri(server.Address) };
            http.DefaultRequestHeaders.Add("X-Practice-Device", Guid.NewGuid().ToString());
            var ended = server.WaitForEndAsync();
            // Reading only the headers leaves the event stream open, which is what counts as a
            // running app. Leaving the block closes it.
            using (await http.GetAsync("/hosted/events", HttpCompletionOption.ResponseHeadersRead))
            {
                // Pass moves the date but not the timers, so a jump of five minutes must not end
                // the server either.
                clock.Pass(TimeSpan.FromMinutes(5));
                // At speed 10 this half second is five seconds on the server's clock.
                await Task.Delay(500);
                Assert.False(ended.IsCompleted);
            }

            // This limit is in real time: 20 seconds here are 200 on the server's clock. If the
            // server has not ended by then, a TimeoutException fails the test.
            await ended.WaitAsync(TimeSpan.FromSeconds(20));
        }

        // The folder goes only after the block above has disposed of the server that works in it.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A missing token, a null one and a body that cannot be parsed must all end in the same 422.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("""{"refreshToken": null}""")]
    [InlineData("no json")]
    public async Task Bad_input_is_refused(string body)
    {
        await using var server = await TestServer.StartAsync();
        var answer = await server.Http.PostAsync("/api/auth/refresh", new StringContent(body, System.Text.Encoding.UTF8, "application/json"));
        Assert.Equal(HttpStatusCode.UnprocessableEntity, answer.StatusCode);
    }

    [Fact]
    public async Task An_app_hears_what_happens_outside_the_game()
    {
        await using var server = await TestServer.StartAsync();
        var request = new HttpRequestMessage(HttpMethod.Get, "/hosted/events");
        request.Headers.Add("X-Practice-Device", Guid.NewGuid().ToString());
        // The stream stays open, so waiting for the whole body would hang. The headers are in
        // before the push is sent, so the app is already listening.
        using var response = await server.Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead);
        using var events = new StreamReader(await response.Content.ReadAsStreamAsync());

        await server.Http.PostAsJsonAsync("/practice/control", new { @do = "push", title = "Hello", body = "There" });
        Assert.Equal("event: push", await events.ReadLineAsync());
        // The line is compared as text, so the order of the properties and the lack of spaces
        // count.
        Assert.Equal("""data: {"title":"Hello","body":"There"}""", await events.ReadLineAsync());
    }

    [Fact]
    public async Task A_page_finds_its_letters()
    {
        await using var server = await TestServer.StartAsync();
        // The lazy group stops at the first closing bracket, so two fonts on one line stay two
        // matches.
        var fonts = Regex.Matches(await server.Http.GetStringAsync("/"), @"url\((.+?)\)");
        // Without this count a page naming no fonts would pass, as the loop would have nothing to
        // check.
        Assert.Equal(2, fonts.Count);
        foreach (Match font in fonts)
            Assert.NotEmpty(await server.Http.GetByteArrayAsync(font.Groups[1].Value));
    }
}
