/*
 * Reports the device's attribution at sign-in, again when the tracking question is answered, and
 * when a new push token turns up during the session. Sign-in creates a Session, which holds the
 * cancellation token, the lock and what is known of the push token; sign-out drops it. The events
 * lead through UpdateAll or OfferPushToken to UpdateAsync, which waits for its turn and calls
 * SendAsync.
 */
namespace Game.Analytics;

/// <summary>Tells the back end at every sign-in where this player came from, and keeps its copy of the push token fresh.</summary>
public sealed class MarketingAttributionUpdater(
    IMarketingAttributionResource resource,
    IDeviceAttributionProvider device,
    ITrackingConsent consent,
    IPushTokenProvider pushTokens,
    IFeaturesAvailabilityService features,
    CancellationToken ended) : IOnStart, IDisposable
{
    const int BadRequest = 400;
    const string PushTokenFeature = "fcm_token";

    readonly Latest sessions = new(ended);

    // Set while a player is signed in.
    Session? session;
    bool wasPushTokenWanted;

    public void Start()
    {
        // Read before subscribing, so that the first change is compared with the real state and
        // not with false.
        wasPushTokenWanted = features.IsFeatureAvailable(PushTokenFeature);
        Mediator.Subscribe<UserLoggedIn>(_ => BeginSession(), ended);
        Mediator.Subscribe<UserLoggedOut>(_ => EndSession(), ended);
        consent.Answered += OnConsentAnswered;
        pushTokens.TokenChanged += OnPushTokenChanged;
        features.OnFeatureAvailabilityChanged += OnFeaturesChanged;
    }

    public void Dispose()
    {
        consent.Answered -= OnConsentAnswered;
        pushTokens.TokenChanged -= OnPushTokenChanged;
        features.OnFeatureAvailabilityChanged -= OnFeaturesChanged;
    }

    void BeginSession()
    {
        // A new Session forgets the sent token and any rejection, so the push token gets another
        // chance at each sign-in.
        session = new Session(sessions.Start());
        UpdateAll();
    }

    void EndSession()
    {
        // Events from here on find no session; an update under way keeps its own reference and
        // stops by the token.
        session = null;
        sessions.Stop();
    }

    void UpdateAll()
    {
        if (session is not null)
            UpdateAsync(session, onlyNewPushToken: false).Forget();
    }

    void OnConsentAnswered(TrackingAuthorization _) => UpdateAll();

    void OnPushTokenChanged(string pushToken) => OfferPushToken(pushToken, "changed");

    void OnFeaturesChanged()
    {
        var isWanted = features.IsFeatureAvailable(PushTokenFeature);
        // Only the step from off to on offers the token; staying on or turning off sends nothing.
        if (isWanted && !wasPushTokenWanted)
            OfferPushToken(pushTokens.Token, "gate turned on");
        wasPushTokenWanted = isWanted;
    }

    void OfferPushToken(string? pushToken, string reason)
    {
        // Spares needless updates early. SendAsync checks again, because an update ahead in the
        // queue may send this token or see it rejected.
        if (session is not { IsPushTokenRejected: false } current || string.IsNullOrEmpty(pushToken)
            || pushToken == current.SentPushToken || !features.IsFeatureAvailable(PushTokenFeature))
            return;
        Debug.Log($"[Attribution] Push token {reason} during the session: {PushTokenFormat.Mask(pushToken)}.");
        UpdateAsync(current, onlyNewPushToken: true).Forget();
    }

    /// <summary>One after the other, in the order in which they were wanted.</summary>
    async Task UpdateAsync(Session current, bool onlyNewPushToken)
    {
        // One turn at a time keeps SentPushToken and IsPushTokenRejected consistent across the
        // awaits. The session may end while this waits, hence the check that follows.
        using var turn = await current.Turns.Enter();
        if (current.Ended.IsCancellationRequested)
            return;
        try
        {
            await SendAsync(current, onlyNewPushToken);
        }
        catch (Exception failure) when (!current.Ended.IsCancellationRequested)
        {
            // It is unclear whether the token arrived, so it is forgotten and may be offered
            // again.
            current.SentPushToken = null;
            Debug.LogException(failure);
        }
    }

    async Task SendAsync(Session current, bool onlyNewPushToken)
    {
        var model = await device.GetAsync(current.Ended);
        if (current.IsPushTokenRejected)
            model = model.WithoutFcmToken();
        if (onlyNewPushToken && (model.FcmToken is null || model.FcmToken == current.SentPushToken))
            return;

        // Noted before the request, so that an event with the same token during the await is
        // ignored. A model without a token keeps the former value.
        current.SentPushToken = model.FcmToken ?? current.SentPushToken;
        var answer = await resource.UpdateMarketingAttribution(model, current.Ended);
        current.Ended.ThrowIfCancellationRequested();
        // On repeated 400s up to three requests go out: full, without push token, legacy fields. A
        // model that had no push token skips the second.
        if (IsBadRequest(answer) && model.FcmToken is not null)
        {
            Debug.LogWarning("[Attribution] Marketing attribution rejected with 400, retrying without fcmToken (not sent again this session): " + answer.ErrorMessage);
            (current.IsPushTokenRejected, current.SentPushToken) = (true, null);
            model = model.WithoutFcmToken();
            answer = await resource.UpdateMarketingAttribution(model, current.Ended);
            current.Ended.ThrowIfCancellationRequested();
        }

        if (IsBadRequest(answer))
        {
            Debug.LogWarning("[Attribution] Marketing attribution rejected with 400, sending legacy fields only: " + answer.ErrorMessage);
            answer = await resource.UpdateLegacyMarketingAttribution(model, current.Ended);
            current.Ended.ThrowIfCancellationRequested();
        }

        if (answer.Success)
            return;
        // The next change may offer it again.
        if (model.FcmToken is not null)
            current.SentPushToken = null;
        Debug.LogWarning("[Attribution] Marketing attribution update failed: " + answer.ErrorMessage);
    }

    /// <summary>
    /// A failure with only code 500, or one marked as handled, starts no fallback.
    /// </summary>
    static bool IsBadRequest(Response<StatusModel> answer) => answer is { Success: false, HandledError: false } && answer.ErrorCodes.Contains(BadRequest);

    /// <summary>From one sign-in to the sign-out after it.</summary>
    sealed class Session(CancellationToken ended)
    {
        public CancellationToken Ended { get; } = ended;

        public AsyncLock Turns { get; } = new();

        public string? SentPushToken { get; set; }

        public bool IsPushTokenRejected { get; set; }
    }
}
