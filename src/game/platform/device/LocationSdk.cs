namespace Game.Platform;

/// <summary>A signed text that says where the phone is, or the code of a failure.</summary>
public sealed record LocationAnswer(string? Data = null, int Code = 0, string? Message = null);

/// <summary>The phone's service that says where it is. It takes one request at a time and answers on threads of its own.</summary>
public sealed class LocationSdk
{
    /// <summary>No way to the service; another request is under way; the app may not know, or the phone does not know itself.</summary>
    public const int NoConnection = 603, IsBusy = 614, NotAllowed = 615;

    /// <summary>A request without an answer would keep out all others.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(25);

    int running;

    public static bool IsTurnedOn => PhoneSettings.Load().IsLocationOn;

    public static async Task OfferToTurnOnAsync()
    {
        if (await PhoneDialog.AskAsync(
                LocalizationService.Get(LocKeys.Device.LocationOffTitle), LocalizationService.Get(LocKeys.Device.LocationOffText),
                LocalizationService.Get(LocKeys.Device.TurnOn), LocalizationService.Get(LocKeys.Device.NoThanks)) == 0)
            PhoneSettings.Change(phone => phone.IsLocationOn = true);
    }

    public async Task<LocationAnswer> RequestAsync(string userId, string sessionId, string reasonCode, string reason)
    {
        if (Interlocked.Exchange(ref running, 1) == 1)
            return new(Code: IsBusy, Message: "A request is under way");
        try
        {
            using var limit = new CancellationTokenSource(Patience, Clock.Real);
            return await HostedConnection.CallAsync<LocationAnswer>(HttpMethod.Post, "location", new { userId, sessionId, reasonCode, reason }, limit.Token).ConfigureAwait(false)
                ?? new(Code: NoConnection, Message: "An empty answer");
        }
        catch (Exception lost) when (lost is HttpRequestException or OperationCanceledException)
        {
            return new(Code: NoConnection, Message: lost.Message);
        }
        finally
        {
            running = 0;
        }
    }
}
