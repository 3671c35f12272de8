/*
 * Links each device to a user in the database and signs the tokens that prove who that user is.
 * SignIn, Back and SignOut move a device between users by its user_id and previous_user_id
 * columns, and Current reads the outcome through a join. Accounts come from a file; the user row
 * of one is found or made by UserOf. Token signs and remembers one token per user id in memory,
 * and Knows checks a token against its claims and the stored user, expecting the claim "guest"
 * where the provider asked for is "facebook".
 */
using System.Collections.Concurrent;
using Practice.Rules;
using Practice.SignIn;
using Practice.Storage;

namespace Practice.Hosted;

/// <summary>The identity service: accounts, the user of each device, and tokens that prove who he is.</summary>
public sealed class HostedUsers(Database database, Tokens tokens, TimeProvider clock)
{
    const string Purpose = "practice";
    static readonly TimeSpan TokenLife = TimeSpan.FromHours(1);
    /// <summary>
    /// A remembered token is handed out only while more than this is left of it: one signed at
    /// 12:00 is reused until just before 12:55, and from then on a new one is signed.
    /// </summary>
    static readonly TimeSpan Renewal = TimeSpan.FromMinutes(5);

    readonly ConcurrentDictionary<string, (string Token, DateTimeOffset Until)> kept = [];

    public IReadOnlyList<Account> Accounts { get; } = Json.File<Account[]>("accounts.json");

    public Account? AccountOf(HostedUser user) => Accounts.FirstOrDefault(account => account.AccountId == user.AccountId);

    public HostedUser? Find(string? id) => database.First<HostedUser>("select * from hosted_user where id = @id", new { id });

    public HostedUser? Current(Device device) => database.First<HostedUser>(
        "select hosted_user.* from hosted_user join device on user_id = hosted_user.id where device.id = @Id", device);

    public HostedUser SignIn(Device device, string provider, string? accountId) => database.Transaction(() =>
    {
        var current = Current(device);
        // A guest who signs in as a guest again stays the same user; otherwise Create would give
        // him a new id each time.
        if (provider == "guest" && current is { IsGuest: true })
            return current;

        var user = provider == "guest" ? Create(provider, null) : UserOf(provider, accountId);
        // Both assignments read the row as it was, so the old user moves to previous_user_id. "is
        // not" also holds when user_id is null, where "<>" would skip the row. Signing in again as
        // the same user changes nothing, so Back still leads to the one before.
        database.Execute("update device set previous_user_id = user_id, user_id = @user where id = @device and user_id is not @user",
            new { user = user.Id, device = device.Id });
        return user;
    });

    /// <summary>The user of an account, made when it is first asked for.</summary>
    public HostedUser UserOf(string provider, string? accountId)
    {
        // Checked before anything is written, so that an unknown account never gets a user row.
        if (!Accounts.Any(account => account.Provider == provider && account.AccountId == accountId))
            throw Refusal.BadInput("There is no such account.");
        return database.First<HostedUser>("select * from hosted_user where provider = @provider and account_id = @accountId", new { provider, accountId })
            ?? Create(provider, accountId);
    }

    public HostedUser? Back(Device device)
    {
        // Goes back one step only: the column is emptied, so a second call changes nothing and
        // returns the user who is there already.
        database.Execute("update device set user_id = previous_user_id, previous_user_id = null where id = @Id and previous_user_id is not null", device);
        return Current(device);
    }

    public void SignOut(Device device) => database.Transaction(() =>
    {
        // Must come before the update, which clears the link that Current reads. Once the guest's
        // row is gone, his tokens no longer pass Knows.
        if (Current(device) is { IsGuest: true } guest)
            database.Execute("delete from hosted_user where id = @Id", guest);
        database.Execute("update device set user_id = null, previous_user_id = null where id = @Id", device);
    });

    public string Token(HostedUser user, bool forceRefresh)
    {
        var now = clock.GetUtcNow();
        if (!forceRefresh && kept.TryGetValue(user.Id, out var earlier) && earlier.Until > now + Renewal)
            return earlier.Token;

        var token = tokens.Sign(Purpose, TokenLife, new() { ["sub"] = user.Id, ["provider"] = user.Provider });
        kept[user.Id] = (token, now + TokenLife);
        return token;
    }

    /// <summary>Whether the token proves that somebody is this user and came in this way.</summary>
    public bool Knows(string token, string userId, string provider) =>
        tokens.Read(Purpose, token) is { } claims && claims["sub"].Equals(userId)
        && claims["provider"].Equals(provider == "facebook" ? "guest" : provider)
        && Find(userId) is not null;

    HostedUser Create(string provider, string? accountId)
    {
        var user = new HostedUser { Id = Guid.NewGuid().ToString("N"), Provider = provider, AccountId = accountId };
        database.Execute("insert into hosted_user (id, provider, account_id) values (@Id, @Provider, @AccountId)", user);
        return user;
    }
}
