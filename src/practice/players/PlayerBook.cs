/*
 * Keeps the player rows and the identity rows that tie hosted users to them; a player can have
 * several identities, and a user is led to his player through them. FindOrCreate writes the
 * player, ties the user to him and has NewPlayers equip him, all in one transaction; Open takes
 * the same path for known accounts. AddIdentity and RemoveIdentity check their rules in the
 * transaction that writes. What the finders return is a snapshot, so after a change the player has
 * to be read again.
 */
using System.Globalization;
using System.Text;
using Practice.Hosted;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Players;

/// <summary>All players and the ways in that belong to them.</summary>
public sealed class PlayerBook(Database database, NewPlayers newPlayers, HostedUsers users, TimeProvider clock)
{
    public Player? Find(string id) => database.First<Player>("select * from player where id = @id", new { id });

    public Player Get(string id) => Find(id) ?? throw new Refusal(1504, "There is no such player");

    public Player? FindByUser(string userId) => database.First<Player>(
        "select player.* from player join identity on player_id = player.id where user_id = @userId", new { userId });

    public Player? FindByIdOrNickname(string name) =>
        database.First<Player>("select * from player where id = @name or nickname = @name", new { name });

    public List<Player> All() => database.Query<Player>("select * from player order by created_at");

    /// <summary>
    /// A second call for the same user finds the identity row and stops there, so gifts and past
    /// are given once. Open runs this inside its own transaction, and PlayerEditor.Apply starts one
    /// further in, so Database.Transaction has to bear nesting.
    /// </summary>
    public Player FindOrCreate(string userId) => database.Transaction(() =>
    {
        if (FindByUser(userId) is { } known)
            return known;

        var id = Guid.NewGuid().ToString();
        var now = clock.GetUtcNow().ToUnixTimeMilliseconds();
        database.Execute("insert into player (id, created_at) values (@id, @now)", new { id, now });
        // The user must already stand in hosted_user: for an unknown id the select yields no row,
        // and nothing is inserted.
        database.Execute("insert into identity (user_id, provider, player_id) select id, provider, @id from hosted_user where id = @userId", new { id, userId });
        newPlayers.Equip(id, userId);
        // Read back after Equip, which may have set nickname, xp and other columns of the row
        // inserted above.
        return Get(id);
    });

    /// <summary>Some accounts have a player before anybody signs in, so that there is something to run into.</summary>
    public void Open() => database.Transaction(() =>
    {
        foreach (var account in users.Accounts.Where(account => account.ExistsFromTheStart))
        {
            FindOrCreate(users.UserOf(account.Provider, account.AccountId).Id);
        }
    });

    public List<string> Providers(string playerId) =>
        database.Query<string>("select provider from identity where player_id = @playerId", new { playerId });

    public List<string> UsersOf(string playerId) =>
        database.Query<string>("select user_id from identity where player_id = @playerId", new { playerId });

    /// <summary>The phones on which the player is signed in.</summary>
    public List<string> DevicesOf(string playerId) =>
        database.Query<string>("select device.id from device join identity on identity.user_id = device.user_id where player_id = @playerId", new { playerId });

    /// <summary>
    /// One other provider is enough to be no guest: "guest" alone gives true, "guest" with a second
    /// one gives false. A player without identities counts as a guest, since All is true for an
    /// empty list.
    /// </summary>
    public bool IsGuest(string playerId) => Providers(playerId).All(provider => provider == "guest");

    public void AddIdentity(string playerId, HostedUser user) => database.Transaction(() =>
    {
        // A user who already belongs to this very player passes here and ends at the next check
        // with 1700, because his provider is in the list.
        if (FindByUser(user.Id) is { } owner && owner.Id != playerId)
            throw new Refusal(1703, "This account belongs to another player");
        if (Providers(playerId).Contains(user.Provider))
            throw new Refusal(1700, "This way in is already there");
        database.Execute("insert into identity (user_id, provider, player_id) values (@Id, @Provider, @playerId)", new { user.Id, user.Provider, playerId });
    });

    public void RemoveIdentity(string playerId, string provider) => database.Transaction(() =>
    {
        // With only "guest" left, removing "guest" is refused. Removing a provider that the player
        // does not have, while he has another, passes and deletes nothing.
        if (Providers(playerId).All(other => other == provider))
            throw new Refusal(1701, "This is the last way in");
        database.Execute("delete from identity where player_id = @playerId and provider = @provider", new { playerId, provider });
    });

    public void Rename(string playerId, string nickname)
    {
        nickname = nickname.Trim();
        // Length is counted after trimming and in UTF-16 units: " Ann " has 3 and is refused,
        // while an emoji outside the basic plane counts as 2.
        if (nickname.Length is < 4 or > 12)
            throw Refusal.BadInput("A nickname has 4 to 12 characters.");
        // Goes by runes, not chars, so that a character made of two surrogates is judged by its
        // own category.
        if (nickname.EnumerateRunes().Any(IsUnseen))
            throw Refusal.BadInput("A nickname has only characters that can be seen.");
        database.Transaction(() =>
        {
            // The player's own row does not count as taken: a profile update sends the nickname
            // each time, even when only the avatar changes.
            if (FindByNickname(nickname) is { } owner && owner.Id != playerId)
                throw new Refusal(1601, "This nickname is taken");
            database.Execute("update player set nickname = @nickname where id = @playerId", new { nickname, playerId });
        });
    }

    public void Dress(string playerId, string avatar, string border) =>
        database.Execute("update player set avatar = @avatar, border = @border where id = @playerId", new { avatar, border, playerId });

    /// <summary>
    /// Stops at Wallet.Most: 999,999,950 and 100 more give 1,000,000,000.
    /// </summary>
    public void AddXp(string playerId, int xp) => database.Execute("update player set xp = min(@Most, xp + @xp) where id = @playerId", new { playerId, xp, Wallet.Most });

    public void Delete(string playerId) => database.Execute("delete from player where id = @playerId", new { playerId });

    /// <summary>With such characters one player could look like another, or like nobody.</summary>
    static bool IsUnseen(Rune character) => "\u115F\u1160\u2800\u3164\uFFA0".Contains(character.ToString()) || Rune.GetUnicodeCategory(character) is
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned or UnicodeCategory.PrivateUse
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    Player? FindByNickname(string nickname) => database.First<Player>("select * from player where nickname = @nickname", new { nickname });
}
