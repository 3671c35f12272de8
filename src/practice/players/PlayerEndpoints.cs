/*
 * Maps the calls with which a player reads and changes his own data. Each handler takes a Player,
 * bound by Player.BindAsync, so a call without sign-in is refused before the handler runs, and the
 * id comes from there and not from the request's body. The handlers mostly shape answers, while
 * the rules and writes lie in the services they call.
 */
using System.Text.Json;
using Practice.Games;
using Practice.Hosted;
using Practice.Items;
using Practice.Levels;
using Practice.Pictures;
using Practice.Rules;
using Practice.Tutorials;

namespace Practice.Players;

/// <summary>What a player sees and changes of himself.</summary>
public static class PlayerEndpoints
{
    sealed record ProfileChange(string Nickname, string? AvatarCode = null, string? BorderCode = null);

    public static void MapPlayers(this RouteGroupBuilder game)
    {
        game.MapGet("/api/profile", (Player player, PlayerBook players, ItemCatalogue items, History history, TutorialBook tutorials) =>
        {
            var record = history.RecordOf(player.Id);
            // Nickname is null until one is set, and the app gets an empty text instead.
            return new
            {
                PlayerId = player.Id,
                Nickname = player.Nickname ?? "",
                Cosmetics = items.Cosmetics(player.Avatar, player.Border),
                Providers = players.Providers(player.Id).Select(provider => new { provider }),
                record.Games,
                record.Wins,
                record.Rate,
                Ftue = tutorials.StatesOf(player),
            };
        });

        game.MapPatch("/api/profile/update", (ProfileChange change, Player player, PlayerBook players, Wardrobe wardrobe) =>
        {
            // A code that is left out stands for what the player wears now, so Dress can write
            // both columns. Both checks come before the first write, so a refusal by either leaves
            // nickname and dress alone. Rename can refuse too, and goes before Dress for the same
            // effect.
            var avatar = change.AvatarCode ?? player.Avatar;
            var border = change.BorderCode ?? player.Border;
            wardrobe.Check(player, "avatar", avatar);
            wardrobe.Check(player, "border", border);
            players.Rename(player.Id, change.Nickname);
            players.Dress(player.Id, avatar, border);
            return new { Status = "Ok" };
        });

        game.MapDelete("/api/profile", (Player player, PlayerBook players) =>
        {
            players.Delete(player.Id);
            return Answer.Ok;
        });

        game.MapGet("/api/profile/balances", (Player player, Wallet wallet) =>
        {
            // Give caps each balance at Wallet.Most, so even two full ones add up to
            // 2,000,000,000, which still fits into an int.
            var (cash, bonus) = (wallet.Count(player.Id, Wallet.Cash), wallet.Count(player.Id, Wallet.BonusCash));
            return new { cash, gems = wallet.Count(player.Id, Wallet.Gems), bonus_cash = bonus, total_cash = cash + bonus };
        }).Caches(Caching.None);

        game.MapGet("/api/player-level", (Player player, PictureFiles pictures) =>
        {
            // The level is worked out from the xp at each call; the player record holds no level
            // that could disagree with it.
            var level = Level.At(player.Xp);
            // For the next medal, StartOf gives the xp at which the next level begins and At turns
            // that back into a level. Math.Min holds the number at Level.Top, so a player at the
            // top gets the top medal in both places.
            return new
            {
                CurrentLevel = level.Number,
                CurrentXp = level.Xp,
                level.XpToNextLevel,
                CurrentLevelMedal = pictures.Address(level.Medal),
                NextLevelMedal = pictures.Address(Level.At(Level.StartOf(Math.Min(level.Number + 1, Level.Top))).Medal),
            };
        });

        game.MapGet("/api/profile/transactions", ([AsParameters] PageQuery page, Player player, Transactions transactions) =>
            page.Of(transactions.Of(player.Id)));

        game.MapPost("/api/customer-support/ticket", (TicketRequest ticket, Player player, SupportDesk desk) =>
            new { TicketId = desk.Open(player.Id, ticket) });

        game.MapPatch("/api/player/marketing-attribution", (JsonElement attribution, Player player, Reports reports) =>
        {
            reports.SetAttribution(player.Id, attribution);
            return Answer.Ok;
        });
    }
}
