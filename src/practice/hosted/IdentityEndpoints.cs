/*
 * Maps the routes under /identity by which a phone lists accounts, signs in, goes back, gets a
 * token and signs out. The handlers leave the work to HostedUsers, always for the device that
 * asks. The routes that answer with a user pass through Shown, which adds what the user's account
 * knows of him.
 */
using Practice.Rules;

namespace Practice.Hosted;

/// <summary>Signing in on the phone, before the game knows of it.</summary>
public static class IdentityEndpoints
{
    sealed record SignInRequest(string Provider, string? AccountId = null);

    sealed record TokenRequest(bool ForceRefresh = false);

    sealed record SignOutRequest(string? UserId = null);

    public static void MapIdentity(this RouteGroupBuilder hosted)
    {
        var identity = hosted.MapGroup("/identity");

        // False sorts before true and the sort is stable, so suspended accounts come last and both
        // groups keep the order of the file.
        identity.MapGet("/accounts", (HttpRequest request, string provider, HostedUsers users) => users.Accounts
            .Where(account => account.Provider == provider)
            .OrderBy(IsSuspended)
            .Select(account => new
            {
                account.AccountId,
                DisplayName = IsSuspended(account)
                    ? string.Format(null, Words.In(request.Headers.AcceptLanguage, "{0} (suspended, for testing)"), account.DisplayName)
                    : account.DisplayName,
                account.Email,
            }));

        identity.MapGet("/user", (Device device, HostedUsers users) => Shown(users.Current(device), users));

        identity.MapPost("/sign-in", (SignInRequest request, Device device, HostedUsers users) =>
            Shown(users.SignIn(device, request.Provider, request.AccountId), users));

        identity.MapPost("/back", (Device device, HostedUsers users) => Shown(users.Back(device), users));

        // The token is for whoever is signed in on the device; the request cannot name a user.
        identity.MapPost("/token", (TokenRequest request, Device device, HostedUsers users) =>
            users.Current(device) is { } user ? new { Token = users.Token(user, request.ForceRefresh) } : throw Refusal.SignInNeeded());

        identity.MapPost("/sign-out", (SignOutRequest leaving, Device device, HostedUsers users) =>
        {
            // The word may come late, when somebody else has signed in. Not every app says who leaves.
            if (string.IsNullOrEmpty(leaving.UserId) || leaving.UserId == users.Current(device)?.Id)
                users.SignOut(device);
            // The answer is the same whether or not somebody was signed out, so a late or repeated
            // call is no error.
            return new { };
        });
    }

    static bool IsSuspended(Account account) => account.Starts.Suspended == true;

    static IResult Shown(HostedUser? user, HostedUsers users)
    {
        // A user without a matching account is still shown, with his id, no display name and an
        // empty provider list and profile.
        var account = user is null ? null : users.AccountOf(user);
        object[] providers = account is null ? [] : [new { ProviderId = account.Provider, account.DisplayName }];
        // Nobody being signed in is written as a null value, not answered as an error.
        return Results.Text(Json.Write(user is null ? null : new
        {
            UserId = user.Id,
            account?.DisplayName,
            providers,
            Profile = account is null ? [] : new Dictionary<string, string> { ["given_name"] = account.GivenName },
        }), "application/json");
    }
}
