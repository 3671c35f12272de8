/*
 * Checks the data the practice server offers, such as items, games, packs and offers, both
 * directly in its catalogues and through the answers the app would get. The first tests look for
 * missing pictures and for texts left untranslated; the later ones cover paging, unlocking, offers
 * and support requests. Each test starts a server of its own, and SwitchAsync changes that
 * server's settings while it runs, which lets one test compare the state before and after.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Practice.Games;
using Practice.Identity;
using Practice.Items;
using Practice.Offers;
using Practice.Rules;
using Practice.Shop;
using Xunit;

namespace Practice.Tests;

public class CatalogueTests
{
    [Fact]
    public async Task Every_picture_named_in_the_data_exists()
    {
        await using var server = await TestServer.StartAsync();
        var pictures = server.Get<Pictures.PictureFiles>();
        // The medals come from the level rules: each number from 1 to Level.Top is turned into the
        // starting point of that level, and the level found at that point names its medal. A new
        // level is therefore covered without a change here.
        var names = server.Get<ItemCatalogue>().All.Select(item => item.Picture)
            .Concat(server.Get<GameCatalogue>().All.Select(game => game.Picture))
            .Concat(server.Get<ShopCatalogue>().Sections.SelectMany(section => section.Packs).Select(pack => pack.Picture))
            .Concat(server.Get<OfferBook>().Campaigns.SelectMany(campaign => new[] { campaign.Background, campaign.Header, campaign.Mascot, campaign.Bubble }))
            .Concat(Enumerable.Range(1, Levels.Level.Top).Select(number => Levels.Level.At(Levels.Level.StartOf(number)).Medal));
        // A picture that is not found counts as an empty one, so a missing file and a file without
        // content fail alike.
        Assert.All(names, name => Assert.NotEmpty(pictures.Find(name) ?? []));
    }

    [Theory]
    [InlineData("de")]
    [InlineData("es")]
    [InlineData("fr")]
    public async Task What_the_player_reads_comes_in_his_language(string language)
    {
        await using var server = await TestServer.StartAsync();
        // Cosmetic items are left out, so their names and descriptions may stay untranslated
        // without failing here.
        var read = server.Get<ItemCatalogue>().All.Where(item => item.Destination != "cosmetic").SelectMany(item => new[] { item.Name, item.Description })
            .Concat(server.Get<GameCatalogue>().All.Select(game => game.Name))
            .Concat(server.Get<ShopCatalogue>().Sections.SelectMany(section => section.Packs).Select(pack => pack.Title))
            .Concat(server.Get<OfferBook>().Campaigns.SelectMany(campaign => new[] { campaign.Title, campaign.Text, campaign.ShopTitle, campaign.ShopText }.Concat(campaign.Packs.Select(pack => pack.Title))));
        // A text counts as untranslated when Words gives it back unchanged. Texts without a single
        // letter, such as a bare number, are let through; a word that is spelt the same in both
        // languages would fail.
        Assert.DoesNotContain(read, text => text.Any(char.IsLetter) && Words.In(language, text) == text);

        var app = await TestApp.SignedInAsync(server);
        // The header belongs to the server's shared client, so it holds for the calls after this
        // line, while the sign-in above went out without it.
        server.Http.DefaultRequestHeaders.AcceptLanguage.ParseAdd(language);
        var pack = (await app.CallAsync("GET", "/api/shop")).GetProperty("items")[0].GetProperty("items")[0];
        Assert.Equal(Words.In(language, "Starter"), pack.GetProperty("title").GetString());
        var product = (await app.SendAsync("GET", "/hosted/store/products/jentri.booster.freeze")).Body;
        Assert.Equal(Words.In(language, "Freeze"), product.GetProperty("title").GetString());
        // A birth date in the far future is certain to be refused, which brings up a message to
        // look at. Only the absence of the English wording is checked, so the translation itself
        // may change freely.
        var refusal = (await app.SendAsync("PUT", "/api/kyc/checkpoints/dob", new { dateOfBirth = "2990-05-17" })).Body.GetProperty("errors")[0];
        Assert.DoesNotContain("You have to be", refusal.GetProperty("message").GetString());
    }

    [Theory]
    [InlineData("de-AT,de;q=0.9,en;q=0.8", "de")]
    [InlineData("nl,es;q=0.7,en;q=0.3", "es")]
    [InlineData("fr", "fr")]
    public async Task Nothing_on_a_page_is_left_in_English(string wanted, string language)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "robin");
        // Both pages belong to something the player has begun, so the order and the withdrawal
        // must be made first to get their addresses. The account signed in here has to be able to
        // withdraw 10000.
        var payment = (await app.CallAsync("POST", "/api/orders", new { productId = "booster-box" })).GetProperty("widgetUrl").GetString()!;
        var withdrawal = (await app.CallAsync("POST", "/api/withdrawals", new { amount = 10000 })).GetProperty("widgetUrl").GetString()!;
        var player = (await app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        // The failed data check is written straight into the server's records, which spares the
        // test the steps of the identity check that would lead to the photo page.
        server.Get<Checkpoints>().Set(player, Checkpoints.Data, "failed", reason: "no_match");
        var photo = $"/identity/{server.Get<IdentityDesk>().StartPhoto(player)}";
        await CompareAsync("/", "/legal/terms", "/legal/privacy", "/legal/disclosure", "/legal/wagering", photo, payment, withdrawal);
        // Cancelling brings payment and withdrawal into another state, whose pages have words of
        // their own, so both are read a second time.
        foreach (var page in new[] { payment, withdrawal })
            await server.Http.PostAsync(page, new FormUrlEncodedContent([new("action", "cancel")]));
        await CompareAsync(payment, withdrawal);
        // No language is set here: the request carries the header that the last ReadAsync left on
        // the client, and CompareAsync reads the wanted language after the English one.
        Assert.Contains($"lang=\"{language}\"", await server.Http.GetStringAsync("/"));

        async Task CompareAsync(params string[] pages)
        {
            foreach (var page in pages)
            {
                var english = await ReadAsync(page, "en-US,en;q=0.9,de;q=0.8");
                // Without this check a page from which no text could be read would pass, since
                // nothing has no words in common with anything.
                Assert.NotEmpty(english);
                // One piece of text that is the same in both readings is enough to fail, names
                // included, so whatever must stay alike in all languages cannot stand alone
                // between two tags.
                Assert.Empty(english.Intersect(await ReadAsync(page, wanted)));
            }
        }

        async Task<IReadOnlyList<string>> ReadAsync(string page, string language)
        {
            // ParseAdd adds to the languages already there, so without clearing, those of the
            // reading before would still be sent.
            server.Http.DefaultRequestHeaders.AcceptLanguage.Clear();
            server.Http.DefaultRequestHeaders.AcceptLanguage.ParseAdd(language);
            var html = await server.Http.GetStringAsync(page);
            // A script would show the marks themselves.
            Assert.DoesNotMatch("(?s)<script>.*&#.*</script>", html);
            // Styles and scripts go first, because their code would otherwise be taken for text.
            // The back reference makes each block end at its own closing tag, and Singleline lets
            // a block run over several lines.
            var text = Regex.Replace(html, "<(style|script).*?</\\1>", "", RegexOptions.Singleline);
            // Takes what stands between two tags if it has at least one letter:
            // "<b>Play</b><i>100</i>" gives only "Play". Words inside attributes are not seen.
            return [.. Regex.Matches(text, @">([^<]*\p{L}[^<]*)<").Select(match => match.Groups[1].Value.Trim())];
        }
    }

    [Fact]
    public async Task Long_lists_come_in_pages_as_the_app_reckons_them()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server, "google", "robin");
        var all = Ids(await app.CallAsync("GET", "/api/games/history?page=1&limit=100"));
        Assert.Equal(60, all.Length);
        // The smaller pages are compared with slices of the full list: page 3 with a limit of 10
        // skips 2 * 10 rows and gives rows 20 to 29. Pages count from 1, and the order must be the
        // same in every call.
        Assert.Equal(all[..20], Ids(await app.CallAsync("GET", "/api/games/history?page=1&limit=20")));
        Assert.Equal(all[20..30], Ids(await app.CallAsync("GET", "/api/games/history?page=3&limit=10")));
        Assert.Equal(25, (await app.CallAsync("GET", "/api/profile/transactions")).GetProperty("total").GetInt32());

        static string[] Ids(JsonElement page) => [.. page.GetProperty("items").EnumerateArray().Select(row => row.GetProperty("recordId").GetString()!)];
    }

    [Fact]
    public async Task The_second_level_unlocks_the_boosters()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // The switch further down finds the player by nickname, so he needs this one before it is
        // used.
        await app.CallAsync("PATCH", "/api/profile/update", new { nickname = "Lucky" });
        const string Boosters = "/api/player/items?destination=inventory&sort=sortOrder&order=ASC&page=1&limit=20";
        Assert.Equal("Locked", First(await app.CallAsync("GET", Boosters)).GetProperty("state").GetString());
        await server.SwitchAsync(new { players = new { Lucky = new { level = 2 } } });
        var booster = First(await app.CallAsync("GET", Boosters));
        // The level alone brings the change: the same request now shows the first booster
        // unlocked, with two pieces in hand.
        Assert.Equal(("Unlocked", 2, "EXTRA_GRAB"), (
            booster.GetProperty("state").GetString(), booster.GetProperty("quantity").GetInt32(), booster.GetProperty("item").GetProperty("code").GetString()));

        static JsonElement First(JsonElement page) => page.GetProperty("items")[0];
    }

    [Theory]
    [InlineData("cash-high", 2000, 0, "2000", "cash-25")]
    [InlineData("cash-classic", 100, 50, "50", "cash-10")]
    [InlineData("gems-crown", 10000, 0, "10000", "gems-5")]
    public async Task Whoever_lacks_money_is_offered_three_packs(string game, int stake, int has, string difference, string recommended)
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        await app.CallAsync("PATCH", "/api/profile/update", new { nickname = "Lucky" });
        // The same sum is set as cash and as gems, so one row serves for either currency. The
        // bonus is put to zero to keep it from covering part of the stake.
        await server.SwitchAsync(new { players = new { Lucky = new { cash = has, bonusCash = 0, gems = has } } });
        var answer = await app.CallAsync("GET", $"/api/games/{game}/deposit-options?stake={stake}");
        Assert.Equal(difference, answer.GetProperty("difference").GetString());
        var options = answer.GetProperty("options").EnumerateArray().ToList();
        Assert.Equal(3, options.Count);
        // Single also fails when no pack or more than one is recommended.
        Assert.Equal(recommended, options.Single(option => option.GetProperty("recommended").GetBoolean()).GetProperty("productId").GetString());
    }

    [Fact]
    public async Task Two_offers_are_bubbles_and_six_where_a_tester_wants_many()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // Only offers shown as popups are counted; the answer may hold others as well.
        async Task<int> CountAsync() => (await app.CallAsync("GET", "/api/claimable-offers")).GetProperty("offers").EnumerateArray()
            .Count(offer => offer.GetProperty("presentation").GetProperty("showAsPopup").GetBoolean());
        Assert.Equal(2, await CountAsync());
        await server.SwitchAsync(new { manyOffers = true });
        Assert.Equal(6, await CountAsync());
    }

    [Fact]
    public async Task The_wheel_game_is_there_when_a_tester_wants_it()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // The list is asked for cash games only, so the one game more after the switch is a cash
        // game.
        async Task<int> CountAsync() => (await app.CallAsync("GET", "/api/games?currencyType=CASH")).GetProperty("games").GetArrayLength();
        Assert.Equal(4, await CountAsync());
        await server.SwitchAsync(new { wheelGame = true });
        Assert.Equal(5, await CountAsync());
    }

    [Fact]
    public async Task A_support_request_sent_twice_is_one_ticket()
    {
        await using var server = await TestServer.StartAsync();
        var app = await TestApp.SignedInAsync(server);
        // Both calls send this one object and thus the same request id. The answers are compared
        // as raw text, so even a new ticket number or a different order of fields in the second
        // would fail.
        var request = new { requestId = Guid.NewGuid(), type = "BUG_REPORT", message = "It hangs", email = "lucky@practice.example" };
        var first = await app.CallAsync("POST", "/api/customer-support/ticket", request);
        Assert.Equal(first.GetRawText(), (await app.CallAsync("POST", "/api/customer-support/ticket", request)).GetRawText());
    }
}
