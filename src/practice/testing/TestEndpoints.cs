/*
 * Changes the calling player's balances, experience and items on request. Every handler first runs
 * Check, then writes through Wallet or PlayerBook; whatever is not allowed leaves as a Refusal.
 * The two currency calls share Book, which checks the code, makes the reason and builds the reply,
 * while their lambdas do just the booking. An item's Destination divides the calls: "balance"
 * marks the currencies, and add-funds and spend-ledger take only those, while acquire-inventory
 * takes only the rest.
 */
using Practice.Items;
using Practice.Levels;
using Practice.Players;
using Practice.Rules;

namespace Practice.Testing;

/// <summary>Calls with which a test build of the app gives its own player this and that.</summary>
public static class TestEndpoints
{
    // A balance has to stay a number that the app can read.
    const int MostAtOnce = 10_000_000;

    sealed record Funds(string PlayerId, int Amount, string Code);

    sealed record Experience(string PlayerId, int Amount);

    sealed record Things(string PlayerId, string Code, int Quantity);

    public static void MapTests(this RouteGroupBuilder game)
    {
        var test = game.MapGroup("/api/test");

        test.MapPost("/add-funds", (Funds funds, Player player, Wallet wallet, ItemCatalogue items) =>
            Book(funds, player, items, reason =>
            {
                // Book expects a yes or no; giving counts as a yes, while the Take of spend-ledger
                // can say no.
                wallet.Give(player.Id, reason, funds.Code, funds.Amount);
                return true;
            }));

        test.MapPost("/spend-ledger", (Funds funds, Player player, Wallet wallet, ItemCatalogue items) =>
            Book(funds, player, items, reason => wallet.Take(player.Id, reason, funds.Code, funds.Amount)));

        test.MapPost("/add-experience", (Experience experience, Player player, PlayerBook players) =>
        {
            Check(experience.PlayerId, experience.Amount, player);
            players.AddXp(player.Id, experience.Amount);
            // Read again after the booking, so that the reply includes the new points.
            return new { CurrentXp = Level.At(players.Get(player.Id).Xp).Xp };
        });

        test.MapPost("/acquire-inventory", (Things things, Player player, Wallet wallet, ItemCatalogue items) =>
        {
            Check(things.PlayerId, things.Quantity, player);
            // A currency's code is refused here just like an unknown one.
            if (!items.All.Any(item => item.Code == things.Code && item.Destination != "balance"))
                throw new Refusal(1400, "There is no such item");
            wallet.Give(player.Id, NewReason(), things.Code, things.Quantity);
            // The reply gives what the player holds now, not what was added: 3 given to someone
            // who had 2 come back as 5.
            return things with { Quantity = wallet.Count(player.Id, things.Code) };
        });

        test.MapPost("/consume-inventory", (Things things, Player player, Wallet wallet) =>
        {
            Check(things.PlayerId, things.Quantity, player);
            // The code is not looked up in the catalogue here; Take alone decides.
            if (!wallet.Take(player.Id, NewReason(), things.Code, things.Quantity))
                throw new Refusal(1403, "There are not so many");
            return things with { Quantity = wallet.Count(player.Id, things.Code) };
        });
    }

    static object Book(Funds funds, Player player, ItemCatalogue items, Func<string, bool> book)
    {
        Check(funds.PlayerId, funds.Amount, player);
        if (!items.All.Any(item => item.Code == funds.Code && item.Destination == "balance"))
            throw new Refusal(1400, "There is no such currency");
        // One reason serves both as the wallet's entry and as the LedgerEntryId in the reply, so a
        // tester can match them.
        var reason = NewReason();
        if (!book(reason))
            throw new Refusal(1200, "There is not enough");
        return new { LedgerEntryId = reason, Amount = funds.Amount.ToString(), funds.PlayerId, funds.Code };
    }

    static void Check(string playerId, int amount, Player player)
    {
        if (playerId != player.Id)
            throw new Refusal(1504, "There is no such player");
        // Zero and negative amounts are refused, so giving can't turn into taking. 10,000,000
        // itself still passes.
        if (amount is <= 0 or > MostAtOnce)
            throw Refusal.BadInput();
    }

    /// <summary>
    /// The new Guid keeps two otherwise equal calls apart in the wallet.
    /// </summary>
    static string NewReason() => $"test {Guid.NewGuid()}";
}
