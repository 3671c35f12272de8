/*
 * Answers location checks for the game and for the phone from one shared LocationDesk. MapLocation
 * publishes the table of errors and passes a player's validations and resets to the desk, while
 * MapPhoneLocation returns what the desk signs for a user, unless the tester's location switch
 * asks for silence or a failure.
 */
using System.Text.Json;
using Practice.Control;
using Practice.Players;
using Practice.Rules;

namespace Practice.Location;

public static class LocationEndpoints
{
    sealed record ErrorGroup(int[] SdkCodes, int BusinessErrorCode, string Message);

    sealed record LocationRequest(string UserId);

    sealed record Validation(string GeoResponse);

    public static void MapLocation(this RouteGroupBuilder game)
    {
        // Read and flattened once, when the routes are mapped: a group with the codes 1 and 2
        // becomes two entries with the same business error.
        var mappings = Json.File<ErrorGroup[]>("location-errors.json").SelectMany(group => group.SdkCodes.Select(code => new
        {
            SdkCode = code,
            group.BusinessErrorCode,
            SdkErrorName = $"ERROR_{code}",
            SdkErrorDescription = group.Message,
            BusinessErrorName = $"LOCATION_{group.BusinessErrorCode}",
            BusinessErrorMessage = group.Message,
        })).ToArray();
        game.MapGet("/api/geocomply/errors", () => new { mappings }).Public().Caches(Caching.Shared);

        game.MapPost("/api/geocomply/validations", (Validation validation, Player player, LocationDesk desk) =>
        {
            desk.Accept(player, validation.GeoResponse);
            return Answer.Ok;
        });

        game.MapDelete("/api/geocomply/state", (Player player, LocationDesk desk) =>
        {
            desk.Forget(player);
            return Answer.Ok;
        });
    }

    /// <summary>The phone's own part.</summary>
    public static void MapPhoneLocation(this RouteGroupBuilder hosted) =>
        hosted.MapPost("/location", async (LocationRequest request, LocationDesk desk, SwitchBoard switches, HttpContext context) =>
        {
            var wish = switches.Current.Location;
            // The request hangs until the phone gives up; the cancelled delay then throws, so no
            // answer follows.
            if (wish.ToString() == "silent")
                await Task.Delay(Timeout.Infinite, context.RequestAborted);
            // The kind is tested first because TryGetProperty throws on anything but an object. An
            // object such as {"code": 5} gives failure 5; without a code the answer is signed as
            // usual.
            return wish.ValueKind == JsonValueKind.Object && wish.TryGetProperty("code", out var code)
                ? Results.Json(new { Code = code.GetInt32(), Message = "A failure set by the tester", NeedRetry = false })
                : Results.Json(new { Data = desk.Sign(request.UserId) });
        });
}
