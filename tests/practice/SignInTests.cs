/*
 * Checks who a player is to the server: signing in, refreshing tokens, linking identities, the
 * profile, suspension and deletion. Each test starts a server and acts through a TestApp, which
 * keeps the current token pair and sends it with its calls. CallAsync throws unless the call
 * succeeds and RefusalAsync throws unless it fails, so a bare CallAsync is a check too.
 * RefreshAsync hands back a new pair without storing it; the app goes on with its old tokens until
 * TakePair is called. Expiry is tested by moving the server's clock, not by waiting.
 */
using System.Text.Json;
using Xunit;

namespace Practice.Tests;

public class SignInTests
{
    [Fact]
    public async Task A_new_player_gets_his_start_and_keeps_everything_over_a_restart()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        await app.CallAsync("PATCH", "/api/profile/update", new { nickname = "  Lucky  ", avatarCode = "avatar-cat", borderCode = "default" });

        // What is read below has to come from storage, and the tokens issued before the restart
        // must still be good.
        await server.RestartAsync();
        var profile = await app.CallAsync("GET", "/api/profile");
        // The spaces around the name were cut off.
        Assert.Equal("Lucky", profile.GetProperty("nickname").GetString());
        Assert.Equal("avatar-cat", profile.GetProperty("cosmetics").GetProperty("avatar").GetProperty("code").GetString());
        // The raw text is compared, so the order of the names counts as well. The total is cash
        // plus bonus: 2500 + 500 = 3000.
        Assert.Equal("""{"cash":2500,"gems":50000,"bonus_cash":500,"total_cash":3000}""", (await app.CallAsync("GET", "/api/profile/balances")).GetRawText());
        Assert.Equal(1, (await app.CallAsync("GET", "/api/player-level")).GetProperty("currentLevel").GetInt32());
        Assert.Equal(JsonValueKind.String, (await app.SendAsync("GET", "/hosted/identity/user")).Body.GetProperty("userId").ValueKind);
    }

    [Theory]
    [InlineData("practice.db", 0)]
    [InlineData("practice.db", 3 * 4096)]
    [InlineData("keys.json", 0)]
    public async Task What_is_damaged_is_begun_anew(string name, int place)
    {
        await using var server = await TestServer.StartAsync();
        await TestApp.SignedInAsync(server);
        // The server must be down first: it is to find the damage when it starts, not have the
        // file changed under it.
        await server.StopAsync();
        // OpenWrite does not shorten the file. Only 1000 bytes from the given place are
        // overwritten, so one case damages the start and another leaves the start whole.
        using (var file = File.OpenWrite(Path.Combine(server.Folder, name)))
        {
            file.Position = place;
            file.Write(new byte[1000]);
        }

        await server.StartAgainAsync();
        var app = await TestApp.SignedInAsync(server);
        Assert.Equal(50000, await app.BalanceAsync("gems"));
        // A damaged database is kept under a longer name, while damaged keys must leave no such
        // copy. Comparing the two truths checks both directions.
        Assert.Equal(name == "practice.db", Directory.GetFiles(server.Folder, "practice.db.2*").Length > 0);
    }

    /// <summary>
    /// Names are trimmed before they are judged, so "abc " counts as three characters. The escapes
    /// are characters that cannot be seen: a zero-width space inside a name, and a name made of
    /// Hangul fillers alone. "Fine" is accepted as a name, so its codes concern the avatar.
    /// </summary>
    [Theory]
    [InlineData("Robin", null, 1601)]
    [InlineData("robin", null, 1601)]
    [InlineData("abc ", null, 400)]
    [InlineData("Longer than that", null, 400)]
    [InlineData("Rob\u200Bin", null, 400)]
    [InlineData("\u3164\u3164\u3164\u3164", null, 400)]
    [InlineData("Fine", "nothing", 1603)]
    [InlineData("Fine", "border-leaf", 1604)]
    [InlineData("Fine", "avatar-fox", 1605)]
    public async Task A_profile_refuses_what_it_cannot_be(string nickname, string? avatarCode, int code)
    {
        await using var server = await TestServer.StartAsync();
        // This player is there only to hold the name Robin, which is then taken in any case of
        // letters.
        await TestApp.SignedInAsync(server, "google", "robin");
        var app = await TestApp.SignedInAsync(server);
        Assert.Equal((422, code), await app.RefusalAsync("PATCH", "/api/profile/update", new { nickname, avatarCode }));
    }

    [Fact]
    public async Task However_often_a_refresh_is_lost_the_player_stays_signed_in()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // The pair is not taken over, so the app carries on with its old refresh token, as if the
        // answer had never arrived.
        var lost = await RefreshAsync(app);
        await server.RestartAsync();
        // Two jumps of 20 days make 40 in all, and the same old token has to work after each.
        server.Clock.Pass(TimeSpan.FromDays(20));
        await RefreshAsync(app);
        server.Clock.Pass(TimeSpan.FromDays(20));
        var pair = await RefreshAsync(app);
        // The app may have stored the first one after all.
        Assert.Equal(lost.GetProperty("refreshToken").GetString(), pair.GetProperty("refreshToken").GetString());
        app.TakePair(pair);
        await app.CallAsync("GET", "/api/profile");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_former_refresh_token_is_worth_nothing_once_the_new_pair_is_used(bool isRefreshed)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // Kept aside because TakePair below replaces the token in the app.
        var former = new { refreshToken = app.RefreshToken };
        var pair = await RefreshAsync(app);
        // A call with the old access token says nothing about the new one.
        await app.CallAsync("GET", "/api/profile");
        // Works only if the former token is still good, which shows that the call before did not
        // count as use of the new pair.
        await RefreshAsync(app);

        app.TakePair(pair);
        // Either use of the new pair, its refresh token or its access token, must be enough to end
        // the former one.
        if (isRefreshed)
            await RefreshAsync(app);
        else
            await app.CallAsync("GET", "/api/profile");
        Assert.Equal((401, 401), await app.RefusalAsync("POST", "/api/auth/refresh", former));
        // Trying the former token must not cost the player the pair he now holds.
        await RefreshAsync(app);
    }

    [Fact]
    public async Task An_old_access_token_is_good_for_leaving_only()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // Exactly 15 minutes are already too many for an access token.
        server.Clock.Pass(TimeSpan.FromMinutes(15));
        Assert.Equal((401, 401), await app.RefusalAsync("GET", "/api/profile"));
        // The expired token is sent along here and must still be accepted, or CallAsync would
        // throw.
        await app.CallAsync("POST", "/api/auth/logout");
        // The app keeps its refresh token after leaving, so the refusal comes from the server
        // having ended the session.
        Assert.Equal((401, 401), await app.RefusalAsync("POST", "/api/auth/refresh", new { refreshToken = app.RefreshToken }));
    }

    [Fact]
    public async Task Identities_can_be_linked_once_and_the_last_one_stays()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // The guest identity is the only one so far. The same call succeeds further down, once
        // Google is linked.
        Assert.Equal((422, 1701), await app.RefusalAsync("DELETE", "/api/auth/provider", new { Provider = "guest" }));
        Assert.Equal((422, 1703), await app.RefusalAsync("POST", "/api/auth/add-provider", await app.IdentityAsync("apple", "mika")));

        await app.SendAsync("POST", "/hosted/identity/back");
        var google = await app.IdentityAsync("google", "nina");
        await app.CallAsync("POST", "/api/auth/add-provider", google);
        Assert.Equal((422, 1700), await app.RefusalAsync("POST", "/api/auth/add-provider", google));
        await app.CallAsync("DELETE", "/api/auth/provider", new { Provider = "guest" });
        Assert.Equal("""[{"provider":"google"}]""", (await app.CallAsync("GET", "/api/profile")).GetProperty("providers").GetRawText());
    }

    [Fact]
    public async Task A_guest_stays_one_whatever_he_calls_his_sign_in()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // Tried with the guest identity of the player's own phone and with that of a second, fresh
        // phone.
        foreach (var phone in new[] { app, new TestApp(server) })
        {
            // IdentityAsync returns an anonymous object whose properties cannot be named here, so
            // it is turned into JSON to read them.
            var guest = JsonSerializer.SerializeToElement(await phone.IdentityAsync("guest"));
            Assert.Equal((422, 1700), await app.RefusalAsync("POST", "/api/auth/add-provider", new { provider = "facebook", token = guest.GetProperty("token"), userId = guest.GetProperty("userId") }));
        }

        Assert.Equal("""[{"provider":"guest"}]""", (await app.CallAsync("GET", "/api/profile")).GetProperty("providers").GetRawText());
    }

    [Fact]
    public async Task Nobody_signs_in_with_the_identity_of_somebody_else()
    {
        await using var server = await TestServer.StartAsync();
        var app = new TestApp(server);
        var mine = JsonSerializer.SerializeToElement(await app.IdentityAsync("google", "nina"));
        var other = JsonSerializer.SerializeToElement(await new TestApp(server).IdentityAsync("google", "robin"));
        // Builds a login from the token of one identity and the user of another, under any
        // provider name.
        object Mixed(string provider, JsonElement token, JsonElement user) =>
            new { provider, token = token.GetProperty("token").GetString(), userId = user.GetProperty("userId").GetString() };

        // The clock has not moved yet, so this refusal and the next are due to the mismatch alone,
        // not to age.
        Assert.Equal((422, 401), await app.RefusalAsync("POST", "/api/auth/login", Mixed("google", mine, other)));
        Assert.Equal((422, 401), await app.RefusalAsync("POST", "/api/auth/login", Mixed("apple", mine, mine)));
        // Now everything matches and only the two hours speak against the token.
        server.Clock.Pass(TimeSpan.FromHours(2));
        Assert.Equal((422, 401), await app.RefusalAsync("POST", "/api/auth/login", Mixed("google", mine, mine)));
    }

    [Fact]
    public async Task A_suspended_player_hears_why_only_when_he_signs_in_or_refreshes()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // The switch below finds the player by nickname, so he needs this one first.
        await app.CallAsync("PATCH", "/api/profile/update", new { nickname = "Rascal" });
        await server.SwitchAsync(new { players = new { Rascal = new { suspended = true } } });

        // An ordinary call gives a plain 401; the reason, 1705, comes only with a refresh or a
        // sign-in.
        Assert.Equal((401, 401), await app.RefusalAsync("GET", "/api/profile"));
        Assert.Equal((422, 1705), await app.RefusalAsync("POST", "/api/auth/refresh", new { refreshToken = app.RefreshToken }));
        // No switch was set for this account, yet it is refused with the same code.
        Assert.Equal((422, 1705), await app.RefusalAsync("POST", "/api/auth/login", await app.IdentityAsync("google", "sam")));
    }

    [Fact]
    public async Task A_suspended_account_stands_last_and_says_so()
    {
        await using var server = await TestServer.StartAsync();
        // The note behind the suspended name follows the language asked for, hence the German text
        // below.
        server.Http.DefaultRequestHeaders.AcceptLanguage.ParseAdd("de");
        var accounts = await TestServer.ReadAsync(await server.Http.GetAsync("/hosted/identity/accounts?provider=google"));
        Assert.Equal(["Nina Vale", "Robin Ash", "Sam Pike (gesperrt, zum Testen)"], accounts.EnumerateArray().Select(account => account.GetProperty("displayName").GetString()));
    }

    [Fact]
    public async Task A_deleted_player_is_gone_and_his_identity_starts_anew()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "robin");
        var before = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString();
        await app.CallAsync("DELETE", "/api/profile");
        Assert.Equal((401, 401), await app.RefusalAsync("GET", "/api/profile"));
        // Signing in replaces the tokens of the deleted player, so the profile read next belongs
        // to the new one.
        await app.SignInAsync("google", "robin");
        Assert.NotEqual(before, (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString());
    }

    [Fact]
    public async Task Configuration_travels_as_text_and_can_be_overruled()
    {
        await using var server = await TestServer.StartAsync();
        await server.SwitchAsync(new { config = new { global_logger_level = 0 } });
        var values = (await new TestApp(server).SendAsync("GET", "/hosted/config")).Body.GetProperty("values");
        // The number 0 went in and the text "0" comes out.
        Assert.Equal("0", values.GetProperty("global_logger_level").GetString());
        // This value is itself JSON packed in a string, so it has to be parsed a second time.
        Assert.Equal(2, JsonDocument.Parse(values.GetProperty("network_connection_settings").GetString()!).RootElement.GetProperty("minBarsToPlay").GetInt32());
    }

    /// <summary>
    /// Leaves the new pair to the caller. Storing it here would defeat the tests that play a lost
    /// answer.
    /// </summary>
    static Task<JsonElement> RefreshAsync(TestApp app) => app.CallAsync("POST", "/api/auth/refresh", new { refreshToken = app.RefreshToken });
}
