/*
 * Maps the routes by which a player proves who he is: birth date, phone number, personal data and,
 * if need be, a photo. IdentityDesk and PhoneCodes do the checking and write the results to
 * Checkpoints, which /state reads back. Whatever fails leaves a handler as a Refusal, so reaching
 * the end of one means success.
 */
using Practice.Hosted;
using Practice.Players;
using Practice.Rules;

namespace Practice.Identity;

public static class IdentityEndpoints
{
    sealed record BirthDate(DateOnly DateOfBirth);

    sealed record Phone(string PhoneNumber);

    sealed record PhoneCode(string PhoneNumber, string Code);

    // The rest of what is sent is not even read.
    sealed record IdentityData(DateOnly DateOfBirth);

    public static void MapIdentityChecks(this RouteGroupBuilder game)
    {
        var checkpoints = game.MapGroup("/api/kyc/checkpoints");

        // Only the photo's value is shown, as it tells how far the service is. The values of the
        // others, such as the birth date and the hash of the phone number, are left out.
        checkpoints.MapGet("/state", (Player player, Checkpoints all) => all.Of(player.Id).ToDictionary(one => one.Key, one => new
        {
            one.Value.Status,
            Details = one.Key == Checkpoints.Photo
                ? (object)new { ProviderReference = new { Status = one.Value.Value }, one.Value.Reason }
                : new { one.Value.Reason },
        }));

        checkpoints.MapPut("/dob", (BirthDate birth, Player player, IdentityDesk desk) =>
        {
            desk.SetBirthDate(player.Id, birth.DateOfBirth);
            return Answer.Ok;
        });

        checkpoints.MapPost("/phone/otp", (Phone phone, HttpRequest request, Player player, PhoneCodes codes) =>
        {
            codes.Send(player.Id, phone.PhoneNumber, request.Headers.AcceptLanguage);
            return Answer.Ok;
        });

        checkpoints.MapPost("/phone/verify", (PhoneCode code, Player player, PhoneCodes codes) =>
        {
            codes.Verify(player.Id, code.PhoneNumber, code.Code);
            return Answer.Ok;
        });

        checkpoints.MapPost("/identity/data/enrich", (Phone phone, Player player, Checkpoints all, PhoneCodes codes, PlayerBook players, HostedUsers users) =>
        {
            // Only the hash of a number is stored, so hashes are compared. Without a confirmed
            // number the value is null and the request is refused.
            if (all.Find(player.Id, Checkpoints.Phone)?.Value != codes.Hash(phone.PhoneNumber))
                throw new Refusal(2420, "This is not the confirmed number");
            // A player can have several users. OfType drops those that are not found and those
            // without an account, and the first account left is taken.
            var account = players.UsersOf(player.Id).Select(users.Find).OfType<HostedUser>().Select(users.AccountOf).OfType<Account>().FirstOrDefault();
            // No account is no error: the app gets an empty object and nothing to fill in.
            return account is null ? (object)new { } : new
            {
                FirstName = account.GivenName,
                LastName = account.DisplayName.Split(' ')[^1],
                account.Home.Address,
                account.Home.City,
                account.Home.State,
                account.Home.Zip,
                Country = "US",
                account.Email,
            };
        });

        checkpoints.MapPut("/identity/data/verify", (IdentityData data, Player player, IdentityDesk desk) =>
        {
            // The date goes first, so one that is under age or differs from a verified date stops
            // the request before the data is checked. It stays stored even if CheckData then
            // refuses.
            desk.SetBirthDate(player.Id, data.DateOfBirth);
            desk.CheckData(player.Id);
            return Answer.Ok;
        });

        checkpoints.MapPost("/identity/photo/init", (Player player, IdentityDesk desk, Site site) =>
            new { ProviderLink = $"{site.Address}/identity/{desk.StartPhoto(player.Id)}" });
    }
}
