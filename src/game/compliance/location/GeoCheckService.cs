/*
 * Runs the location check from permission to verdict. RunFullCheckCycleAsync shares one run among
 * its callers; CheckAsync frames it with the spinner and the address watch, RunAsync gets the
 * permission and sets the time limit, and ProveAsync asks the phone and has the back end validate
 * the answer. Failures of the phone pass through ExplainAsync, which looks up their meaning in a
 * table loaded at the start. Events from the back end can invalidate the state afterwards.
 */
namespace Game.Compliance;

/// <summary>
/// Lets the phone prove to the back end where the player is. However many calls wait for it, there is one check at a time;
/// one that fails says why.
/// </summary>
public sealed class GeoCheckService(
    GeoCheckResource resource,
    IPublicResource publicResource,
    IPlayerModel player,
    IResponseMessageProcessor messages,
    IPopupController popups,
    CancellationToken ended) : IGeoCheckService, IOnInitialise
{
    const string AskedByPlayer = "5", GeolocationReason = "To determine your location";
    const string FineLocation = "android.permission.ACCESS_FINE_LOCATION", CoarseLocation = "android.permission.ACCESS_COARSE_LOCATION";

    /// <summary>For the phone and the back end together, short enough to say why before those who wait for it give up; the player may take his time.</summary>
    const float LongestSeconds = 15, SecondsBetweenRequests = 0.5f;

    /// <summary>Failures of the phone's service that are often gone with the next request.</summary>
    static readonly HashSet<int> retryOnceSdkCodes = [635, 636, 639, 640, 647, 650];

    readonly LocationSdk sdk = new();
    readonly SharedCheck shared = new();
    /// <summary>
    /// Null until a load has succeeded, which is what makes ExplainAsync try again.
    /// </summary>
    Dictionary<int, int>? sdkToBusiness;

    // The phone tells of a new address only after a check that was passed.
    bool isMonitoringIp;

    public void Initialise()
    {
        HostedEvents.Received += OnHostedEvent;
        // The event source is static and would keep this service alive and called after its end.
        ended.Register(() => HostedEvents.Received -= OnHostedEvent);
        LoadErrorMappings(ended).Forget();
    }

    /// <summary>
    /// The check runs with the reason code of the call that starts it and is given the shared
    /// token, not that caller's own. A null result is reported as cancelled.
    /// </summary>
    public async Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token) =>
        (await shared.RunOnceOrWait(async allLeft => await CheckAsync(reasonCode ?? AskedByPlayer, allLeft), token)).Result ?? GeoCheckResult.Cancelled();

    public async Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token)
    {
        var response = await resource.Invalidate(reason, token);
        // A state that is unavailable is expected here and not worth a warning. Other failures are
        // only logged, so callers learn nothing of them.
        if (!response.Success && !response.ErrorCodes.Contains((int)ApplicationErrorType.GeocomplianceStateUnavailable))
            Debug.LogWarning($"[GeoCheck] invalidate failed ({string.Join(", ", response.ErrorCodes)}): {response.ExceptionMessage ?? response.ErrorMessage}");
    }

    async Task<GeoCheckResult> CheckAsync(string reasonCode, CancellationToken token)
    {
        using var spinner = LoadingScreen.Show();
        // Off during the check, so a change of address then does not invalidate a state that is
        // just being renewed. Only a pass turns it on again.
        isMonitoringIp = false;
        var result = await RunAsync(reasonCode, token);
        isMonitoringIp = result.IsPassed;
        Debug.Log($"[GeoCheck] {result}");
        return result;
    }

    async Task<GeoCheckResult> RunAsync(string reasonCode, CancellationToken token)
    {
        var permission = await RuntimePermission.RequestAsync(FineLocation, CoarseLocation);
        if (permission == RuntimePermission.Status.DeniedPermanently)
        {
            // Not awaited: the result goes back at once, while the question may stay open as long
            // as the player likes.
            OfferSettings().Forget();
            return GeoCheckResult.PermissionRequired("location permission blocked");
        }

        // Starts only after the permission was answered, so the time the player takes over that
        // does not count.
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(LongestSeconds), Clock.Real);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, token);
        try
        {
            if (permission == RuntimePermission.Status.Granted && LocationSdk.IsTurnedOn)
                return await ProveAsync(reasonCode, isSecondTry: false, either.Token);
            if (permission == RuntimePermission.Status.Granted)
                LocationSdk.OfferToTurnOnAsync().Forget();
            // Reached when permission was refused or location is turned off. Both are explained
            // with the same code, and only the second also brings the offer to turn it on.
            return await ExplainAsync(new(Code: LocationSdk.NotAllowed), either.Token);
        }
        catch (Exception) when (token.IsCancellationRequested)
        {
            // Asks the caller's token, not the linked one, so only a real cancellation ends
            // silently. When the 15 seconds run out, that token is untouched and the handler below
            // tells the player.
            return GeoCheckResult.Cancelled();
        }
        catch (Exception failure)
        {
            return Tell(LocalizationService.Get(LocKeys.GeoCompliance.SomethingWrong), failure.Message);
        }
    }

    async Task<GeoCheckResult> ProveAsync(string reasonCode, bool isSecondTry, CancellationToken token)
    {
        LocationAnswer answer;
        // A request left behind by an earlier check can keep the phone's service busy, since
        // WaitAsync ends only the waiting. Ask again every half second until it is free or the
        // time is up.
        while ((answer = await sdk.RequestAsync(player.PlayerId ?? "", player.SessionId ?? "", reasonCode, GeolocationReason).WaitAsync(token)).Code == LocationSdk.IsBusy)
            await Wait.Seconds(SecondsBetweenRequests, token);
        // One more try and no further: code 635 on the first request asks again, and on the second
        // it goes on to be explained. Both tries share the same time limit.
        if (answer.Data is null && retryOnceSdkCodes.Contains(answer.Code) && !isSecondTry)
            return await ProveAsync(reasonCode, isSecondTry: true, token);
        if (answer.Data is null)
            return await ExplainAsync(answer, token);

        var response = await resource.Validate(answer.Data, token);
        // A cancelled call may come back as a failed response. Without this the player would be
        // told of a back-end error that never was.
        token.ThrowIfCancellationRequested();
        if (response is { Success: true, Data.IsOk: true })
            return GeoCheckResult.Passed();
        // A policy has dealt with this error already, so no second message is shown.
        if (response.HandledError)
            return GeoCheckResult.Failed(0, "handled by policy");
        if (response.Success)
            return Tell(LocalizationService.Get(LocKeys.GeoCompliance.SomethingWrong), "validated without a word");
        var (logMessage, userMessage) = messages.GetMessage(response, out var codes, out _);
        // An unavailable state is returned without a message, leaving it to the caller. Other
        // errors are told to the player here, with the log text as the reason.
        return codes.FirstOrDefault() == (int)ApplicationErrorType.GeocomplianceStateUnavailable ? GeoCheckResult.Failed(0, logMessage) : Tell(userMessage, logMessage);
    }

    // The back end knows what the codes of the phone's service mean for the player.
    async Task<GeoCheckResult> ExplainAsync(LocationAnswer failure, CancellationToken token)
    {
        // The load at the start may have failed or still be under way, so it is tried again when
        // the table is first needed.
        if (sdkToBusiness is null)
            await LoadErrorMappings(token);
        // Codes worth a retry count as unknown even if the table has them, so after the second try
        // they get the general message. For a code not in the table businessCode is 0, which shows
        // in the log only.
        var isKnown = (sdkToBusiness ?? []).TryGetValue(failure.Code, out var businessCode) && !retryOnceSdkCodes.Contains(failure.Code);
        var reason = $"sdkCode={failure.Code} businessCode={businessCode} {failure.Message}";
        return isKnown && businessCode == (int)ApplicationErrorType.GeocomplianceStateUnavailable
            ? GeoCheckResult.Failed(failure.Code, reason)
            : Tell(isKnown ? messages.GetUserMessage(businessCode) : LocalizationService.Get(LocKeys.GeoCompliance.SomethingWrong), reason);
    }

    /// <summary>
    /// Shows the text to the player and keeps the technical reason for the result and the log, so
    /// each call means one visible message.
    /// </summary>
    static GeoCheckResult Tell(string text, string? reason)
    {
        Mediator.Raise(new ShowInfoExternal(text));
        return GeoCheckResult.ValidationError(reason);
    }

    /// <summary>The way to the page where the phone can be told otherwise.</summary>
    public async Task OfferSettings()
    {
        if (await popups.ShowQuestion(
                LocalizationService.Get(LocKeys.Popup.Info), LocalizationService.Get(LocKeys.GeoCompliance.PermissionDeniedError),
                LocalizationService.Get(LocKeys.Shared.OpenSettings), LocalizationService.Get(LocKeys.Shared.Cancel), highlightYes: false, yesIsLeft: false))
            RuntimePermission.OpenAppSettings();
    }

    async Task LoadErrorMappings(CancellationToken token)
    {
        var response = await publicResource.GetGeoErrorMappings(token);
        // Several rows may carry the same code, and ToDictionary alone would throw on them. The
        // last one wins: rows 1 to 10 and 1 to 12 give 12. When loading fails, the table stays as
        // it was.
        if (response is { Success: true, Data.AllItems: { } rows })
            sdkToBusiness = rows.GroupBy(row => row.SdkCode).ToDictionary(row => row.Key, row => row.Last().BusinessErrorCode);
        else
            Debug.LogWarning($"[GeoCheck] Failed to load error mappings: {response.ErrorMessage}");
    }

    void OnHostedEvent(string name, System.Text.Json.JsonElement content)
    {
        // Suspicious activity invalidates the state at any time, a new address only after a check
        // that was passed.
        if (name == "suspicious-activity")
            InvalidateSessionAsync(GeoCheckInvalidationReason.SuspiciousActivity, ended).Forget();
        else if (name == "ip-changed" && isMonitoringIp)
            InvalidateSessionAsync(GeoCheckInvalidationReason.IpChange, ended).Forget();
    }

    sealed class SharedCheck : ASyncContext<GeoCheckResult>
    {
        /// <summary>
        /// Lets the shared context count nothing but a pass as success; a refusal, a cancellation
        /// and a missing result do not.
        /// </summary>
        protected override bool IsSuccess(GeoCheckResult? result) => result is { IsPassed: true };
    }
}
