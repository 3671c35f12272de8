/*
 * Covers what a player must prove before he may play for cash: where he is, how old he is, that a
 * phone is his, and who he is. The tests walk through the steps over HTTP and compare each refusal
 * as a pair of HTTP status and error code, since one status stands for several reasons. The order
 * of the calls matters, because a step that has succeeded changes how the next ones are answered.
 * The codes sent to phones are read from the server's control page.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Xunit;

namespace Practice.Tests;

public class ComplianceTests
{
    [Fact]
    public async Task Playing_for_cash_needs_a_fresh_proof_of_place()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        var playerId = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString();
        var entry = new { gameConfigId = "cash-classic", stake = 100, updatedAt = DateTimeOffset.UtcNow };
        Assert.Equal((412, 2300), await app.RefusalAsync("POST", "/api/games/cash-entries", entry));

        // A proof made out for another player is refused with the same code as one that is used
        // twice below.
        Assert.Equal((409, 2305), await app.RefusalAsync("POST", "/api/geocomply/validations", await app.ProofOfPlaceAsync("somebody else")));
        var old = await app.ProofOfPlaceAsync(playerId);
        // Six minutes on the server's clock make the proof too old. The next one is made only
        // after the jump, so that it is fresh.
        server.Clock.Pass(TimeSpan.FromMinutes(6));
        Assert.Equal((409, 2304), await app.RefusalAsync("POST", "/api/geocomply/validations", old));

        var answer = await app.ProofOfPlaceAsync(playerId);
        await app.CallAsync("POST", "/api/geocomply/validations", answer);
        // A proof counts once: sending the accepted one again is refused, but the entry that
        // follows shows that the first acceptance still holds.
        Assert.Equal((409, 2305), await app.RefusalAsync("POST", "/api/geocomply/validations", answer));
        Assert.NotEmpty(await app.EnterAsync("cash-classic", 100));

        // Deleting the state takes the accepted proof away, and the entry is refused just as it
        // was before any proof.
        await app.CallAsync("DELETE", "/api/geocomply/state?reason=LOG_IN");
        Assert.Equal((412, 2300), await app.RefusalAsync("POST", "/api/games/cash-entries", entry));
    }

    [Fact]
    public async Task A_player_proves_who_he_is_with_a_photo_where_the_data_is_not_enough()
    {
        // The faster clock shortens the wait for the verdict on the photo at the end.
        await using var server = await TestServer.StartAsync(speed: 10);
        await server.SwitchAsync(new { identity = "photo" });
        var app = await TestApp.SignedInAsync(server, "google", "nina");
        const string Checkpoints = "/api/kyc/checkpoints";
        const string Number = "+12125550187";

        // The date is reckoned from today, so the player is 17 whenever the test runs. The date in
        // the far future below gets the same refusal.
        Assert.Equal((422, 2400), await app.RefusalAsync("PUT", $"{Checkpoints}/dob", new { dateOfBirth = DateOnly.FromDateTime(DateTime.UtcNow).AddYears(-17) }));
        Assert.Equal((422, 2400), await app.RefusalAsync("PUT", $"{Checkpoints}/dob", new { dateOfBirth = "9990-05-17" }));
        await app.CallAsync("PUT", $"{Checkpoints}/dob", new { dateOfBirth = "1990-05-17" });
        Assert.Equal((422, 2405), await app.RefusalAsync("POST", $"{Checkpoints}/phone/otp", new { phoneNumber = "12" }));
        // Asked for twice, since an answer was lost: the code of the first message is as good.
        for (var i = 0; i < 2; i++)
            await app.CallAsync("POST", $"{Checkpoints}/phone/otp", new { phoneNumber = Number });
        var code = (await server.Http.GetFromJsonAsync<JsonElement>("/practice/control")).GetProperty("codes")[0].GetProperty("code").GetString()!;
        // A digit more makes the code wrong whatever it is. The refusal does not use the code up,
        // as the right one is accepted next.
        Assert.Equal((422, 2407), await app.RefusalAsync("POST", $"{Checkpoints}/phone/verify", new { phoneNumber = Number, code = code + "0" }));
        await app.CallAsync("POST", $"{Checkpoints}/phone/verify", new { phoneNumber = Number, code });
        Assert.Equal((422, 2402), await app.RefusalAsync("POST", $"{Checkpoints}/phone/otp", new { phoneNumber = Number }));

        // With identity switched to "photo" the data does not settle the matter, and only after
        // this refusal is the photo asked for.
        Assert.Equal((422, 2418), await app.RefusalAsync("PUT", $"{Checkpoints}/identity/data/verify", new { dateOfBirth = "1990-05-17", firstName = "Nina", ssnLast4 = "1234" }));
        var page = (await app.CallAsync("POST", $"{Checkpoints}/identity/photo/init")).GetProperty("providerLink").GetString();
        Assert.Equal("pending", Status(await app.CallAsync("GET", $"{Checkpoints}/state")));
        await server.Http.PostAsync(page, new FormUrlEncodedContent([new("action", "finish")]));
        // A verdict that is due comes also after a restart.
        await server.RestartAsync();
        await Poll.UntilAsync(() => app.CallAsync("GET", $"{Checkpoints}/state"), state => Status(state) == "completed");
        // Once the photo has been accepted, a further try with the data gets another code than
        // before: 2415 instead of 2418.
        Assert.Equal((422, 2415), await app.RefusalAsync("PUT", $"{Checkpoints}/identity/data/verify", new { dateOfBirth = "1990-05-17" }));

        static string? Status(JsonElement state) => state.GetProperty("identity_photo").GetProperty("status").GetString();
    }

    [Fact]
    public async Task A_phone_number_proves_one_player()
    {
        await using var server = await TestServer.StartAsync();
        const string Number = "+12125550187";
        const string Otp = "/api/kyc/checkpoints/phone/otp";
        // The order counts: the codes are expected in the order in which the two players asked, so
        // that proofs[0] belongs to apps[0].
        var apps = new[] { await TestApp.SignedInAsync(server, "google", "nina"), await TestApp.SignedInAsync(server) };
        foreach (var app in apps)
            await app.CallAsync("POST", Otp, new { phoneNumber = Number });
        var codes = (await server.Http.GetFromJsonAsync<JsonElement>("/practice/control")).GetProperty("codes").EnumerateArray().Select(code => code.GetProperty("code").GetString());
        var proofs = codes.Select(code => new { phoneNumber = Number, code }).ToList();
        await apps[0].CallAsync("POST", "/api/kyc/checkpoints/phone/verify", proofs[0]);
        // Both players were sent a code for the number, so it is the confirmation, not the
        // request, that settles whose it is.
        Assert.Equal((422, 2403), await apps[1].RefusalAsync("POST", "/api/kyc/checkpoints/phone/verify", proofs[1]));

        // Two spellings that a loose pattern lets through: a line break at the end, which "$"
        // allows in a regular expression, and an Arabic-Indic seven in place of the last 7, which
        // counts as a digit in Unicode. Accepted, they would pass for a different number.
        foreach (var disguise in new[] { Number + "\n", Number[..^1] + "\u0667" })
            Assert.Equal((422, 2405), await apps[1].RefusalAsync("POST", Otp, new { phoneNumber = disguise }));
    }
}
