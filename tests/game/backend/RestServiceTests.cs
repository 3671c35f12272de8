/*
 * Checks the REST services from the typed call down to the request on the line: how answers become
 * data or error texts, what is sent again, which headers go out, and what the log may hold. Each
 * test queues raw answers on the Line of its TestClient, makes the call through TestClient.Run,
 * and then looks at the response, the recorded requests or the log.
 */
using Newtonsoft.Json;
using Xunit;

namespace Game.Tests.Backend;

public sealed class RestServiceTests : IDisposable
{
    readonly TestClient client = new();

    public void Dispose() => client.Dispose();

    /// <summary>
    /// A missing member or a null name makes the whole answer unreadable, which the cases below
    /// with status 200 rely on.
    /// </summary>
    [AllRequired]
    sealed class Prize
    {
        [JsonProperty("name")]
        public string? Name { get; init; }

        [JsonProperty("value")]
        public int Value { get; init; }
    }

    // The player's text is the key here: the client under test has no texts.
    [Theory]
    [InlineData(200, """{"data": {"name": "Fox", "value": 3, "new": 1}, "errors": []}""", true, "", null)]
    [InlineData(200, """{"errors": [{"code": 1601, "message": "taken"}, {"code": 409}, {"code": 2202}]}""", false, "1601 409 2202", "error_nickname_conflict\nerror_withdrawal_already_pending")]
    [InlineData(422, """{"data": null, "errors": [{"code": 1302, "message": "no"}]}""", false, "1302", "error_invalid_tutorial_status")]
    [InlineData(404, "<html>", false, "404", "error_not_found")]
    [InlineData(429, "", false, "429", "error_server_unavailable")]
    [InlineData(403, """{"errors": "none of your business"}""", false, "403", "error_forbidden")]
    [InlineData(200, " ", false, "200", "error_server_unavailable")]
    [InlineData(200, """{"data": {"name": "Fox"}}""", false, "200", "error_server_unavailable")]
    [InlineData(200, """{"data": {"name": null, "value": 3}}""", false, "200", "error_server_unavailable")]
    [InlineData(200, """{"data": null}""", false, "", "shared_generic_error")]
    public void Every_answer_becomes_data_or_words_for_the_player(int status, string body, bool success, string codes, string? text)
    {
        // Success needs readable data and no errors, whatever the status says. If the body has no
        // readable errors, the status serves as the code: "<html>" with 404 gives "404". Valid
        // JSON whose data is null gives no code, just the general text.
        client.Line.Answers(status, body);
        var response = TestClient.Run(() => client.Factory.GetJentriRestService().Get<Prize>("/api/prize"));
        // Several errors make several lines. Of 1601, 409 and 2202 the middle one adds no line, so
        // two texts remain for three codes.
        var words = text is null ? null : string.Join('\n', text.Split('\n').Select(key => LocalizationService.Get(key)));
        Assert.Equal((success, codes, words), (response.Success, string.Join(' ', response.ErrorCodes), response.ErrorMessage));
        Assert.Equal(success ? "Fox" : null, success ? response.Data!.Name : null);
        Assert.Equal("http://back.end/api/prize", response.Url);
    }

    [Theory]
    [InlineData(500, "", 4)]
    [InlineData(409, """{"errors": [{"code": 1}]}""", 4)]
    [InlineData(403, "", 1)]
    [InlineData(502, "", 1)]
    [InlineData(200, "no json", 1)]
    [InlineData(500, """{"errors": [{"code": 1}, {"code": 1302}]}""", 1)]
    public void Only_what_may_pass_by_itself_is_sent_again_and_ever_later(int status, string body, int sends)
    {
        client.Line.Answers(status, body);
        // Three retries after the first attempt make the 4 sends. Code 1302 stops them, even
        // beside another code and with a status of 500 that would otherwise be repeated.
        var chain = new BusinessErrorRetryPolicy(1302, new DelayedRetryPolicy(3));
        TestClient.Run(() => client.Factory.GetJentriRestService(chain).Post<Prize>("/api/prize", "text"));

        var at = client.Line.Sent.ConvertAll(sent => sent.At);
        Assert.Equal(sends, at.Count);
        // Pairs each send with the next, so 4 sends give 3 waits and a single send gives none to
        // check.
        var waits = at.Zip(at.Skip(1), (earlier, later) => later - earlier);
        foreach (var (wait, expected) in waits.Zip([0.1, 0.508, 1.208]))
            Assert.InRange(wait, expected, expected + 0.04);
    }

    [Fact]
    public void A_call_can_be_given_up_during_the_wait()
    {
        client.Line.Answers(500, "");
        using var player = new CancellationTokenSource();
        // The pause before the second attempt is far longer than the one second after which the
        // player cancels, so the cancellation falls into it.
        var service = client.Factory.GetJentriRestService(new DelayedRetryPolicy(3, Delay.Constant(60_000)));
        Assert.ThrowsAny<OperationCanceledException>(() => TestClient.Run(async () =>
        {
            var call = service.Get<Prize>("/api/prize", token: player.Token);
            await Wait.Seconds(1);
            player.Cancel();
            return await call;
        }));
        // Nothing more was sent after the cancellation.
        Assert.Single(client.Line.Sent);
    }

    [Fact]
    public void Requests_say_who_is_calling_in_which_language()
    {
        client.Line.Answers(200, """{"data": "fine"}""");
        var service = client.Factory.GetAuthorisedRestService();
        // The caller's platform must lose to the client's own, although it is spelt in another
        // case, while a header the client doesn't know passes through.
        var own = new Dictionary<string, string?> { ["x-platform"] = "Toaster", ["Mine"] = "1" };
        TestClient.Run(() => service.Get<string>("/api/first", own));
        // Token and language change between two calls of the same service, so both have to be read
        // for each request and not when the service is built.
        TokenStorage.SaveAccessToken("abc");
        StringDatabase.Instance.SelectedLocale = StringDatabase.Instance.AvailableLocales.Single(locale => locale.Code == "fr");
        TestClient.Run(() => service.Post<string>("/api/second", new { number = 1 }));
        // The database is shared, so French must not outlast this test.
        StringDatabase.Instance = null;

        var (first, second) = (client.Line.Sent[0].Headers, client.Line.Sent[1].Headers);
        Assert.Equal(("Android", "1.4.2.317", "Desktop", "Linux", "1"),
            (first["X-Platform"], first["X-App-Version"], first["X-Device"], first["X-Device-Os"], first["Mine"]));
        Assert.False(first.ContainsKey("Authorization"));
        Assert.Equal(("Bearer abc", "fr", """{"number":1}"""), (second["Authorization"], second["Accept-Language"], client.Line.Sent[1].Body));
    }

    [Fact]
    public void Logs_hold_neither_secrets_nor_personal_data()
    {
        TokenStorage.SaveAccessToken("secret-access-token");
        // The secrets sit in different places: an answer, personal data, a field of a known type
        // and, last, JSON that breaks off and cannot be parsed.
        client.Line
            .Answers(200, """{"data": {"list": [{"refreshToken": "secret-refresh-token", "tokenType": "Bearer"}]}}""")
            .Answers(200, """{"data": {"ssnLast4": "1234"}}""")
            .Answers(200, """{"data": {"name": "Fox", "value": "Vulpes"}}""")
            .Answers(500, """{"token": "secret-""");
        var service = client.Factory.GetAuthorisedRestService();
        TestClient.Run(() => service.Post<object>("/api/auth/refresh", new { refreshToken = "secret-used-token", Number = 7 }));
        TestClient.Run(() => service.Put<object>("api/kyc/checkpoints/identity/data/verify", new { ssnLast4 = "1234" }));
        TestClient.Run(() => service.Post<Prize>("/api/customer-support/ticket", new { name = "Vulpes" }));
        TestClient.Run(() => service.Get<object>("/api/odd"));

        var log = string.Join('\n', client.Log.Lines);
        // The word "secret" itself isn't looked for, because the start of a token may be logged.
        foreach (var secret in new[] { "access-token", "refresh-token", "used-token", "1234", "Vulpes" })
            Assert.DoesNotContain(secret, log);
        // "secret-access-token" has 19 characters, of which the log keeps the first 6 and the
        // length.
        Assert.Contains("Bearer secret…(len 19)", log);
        Assert.Contains("number", log);
        // Masking concerns the log alone; the request carries the whole token.
        Assert.Contains("secret-access-token", client.Line.Sent[0].Headers["Authorization"]);
    }

    [Fact]
    public void Details_of_an_error_can_be_read_as_what_they_are()
    {
        // The details come in several shapes: a number that is read as text, a date with an
        // offset, a null, and an object packed into a string.
        client.Line.Answers(422, """
            {"errors": [{"code": 2300, "details": {"reason": "7"}},
             {"code": 2800, "details": {"message": 12, "expectedEndAt": "2030-01-01T10:00:00+02:00", "none": null, "item": "{\"name\": \"Fox\", \"value\": 1}"}}]}
            """);
        var details = TestClient.Run(() => client.Factory.GetJentriRestService().Get<Prize>("/api/prize")).ErrorsDetails!;
        Assert.True(details.TryGetDetailForCode<string>(2800, "message", out var message));
        // Without a code the detail is looked for across the errors; this one belongs to the
        // second.
        Assert.True(details.TryGetDetail<Prize>("item", out var item));
        Assert.True(ErrorsDetailsUtils.TryGetReason(details, out var reason));
        // A null counts as not there. In the next line the name exists, but under code 2800 and
        // not 2300, so it isn't found either.
        Assert.False(details.TryGetDetailForCode<int>(2800, "none", out _));
        Assert.False(details.TryGetDetailForCode<int>(2300, "message", out _));
        Assert.Equal(("12", "Fox", "7"), (message, item!.Name, reason));
        var maintenance = new MaintenanceModel(details);
        // 10:00 at an offset of two hours is 8:00 in UTC.
        Assert.Equal(new DateTimeOffset(2030, 1, 1, 8, 0, 0, TimeSpan.Zero), maintenance.ExpectedEndAt);
    }
}
