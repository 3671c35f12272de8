/*
 * Handles Unauthorized answers by refreshing the access token once for all calls that wait for it,
 * then sending each again with the new token. The leader runs the refresh loop and counts its
 * rounds in its own context; the others only wait for the outcome. The refresh token read at the
 * start stands for the session, and it is compared again later so that a newer sign-in is left
 * alone.
 */
namespace Game.Backend;

/// <summary>Replaces an access token that no longer holds and sends again. When the back end refuses a new one, the player has to sign in.</summary>
public sealed class UnauthorisedRetryPolicy(int maxAttempts, ARetryPolicy? next = null) : ARetryPolicy(next)
{
    const string RefreshCycleKey = nameof(UnauthorisedRetryPolicy);

    readonly int maxUnauthorisedAttempts = maxAttempts;
    readonly DelayCalculator delayCalculator = new(new Delay(100, 100, MathF.E, int.MaxValue));

    static IRefreshTokenSyncContext Refresh =>
        RefreshTokenSyncContext.Instance ?? throw new InvalidOperationException("The token refresh is not there yet.");

    protected override bool CanHandle(NetworkErrorType networkError) => networkError == NetworkErrorType.Unauthorized;

    protected override async Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token)
    {
        // A session that has ended is told of by the sign-in form. Where nobody was signed in, the caller hears why it failed.
        if (!TokenStorage.TryGetRefreshToken(out var session))
            return context.Request.Headers!.ContainsKey("Authorization") ? RetryDecision.HandledError() : RetryDecision.Continue();

        // Reached when tokens were renewed but the back end still refused them; the count covers
        // all refreshes this call has led.
        if (context.GetPolicyAttempt(RefreshCycleKey) >= maxUnauthorisedAttempts)
        {
            LogoutGate.EndSession();
            return RetryDecision.HandledError();
        }

        try
        {
            var outcome = await Refresh.RunOnceOrWait(workToken => DoUnauthorisedLeaderLoop(context, session, workToken), token);
            if (outcome.Success)
            {
                // The request object is sent again as it is, so the new token must be in its
                // headers before Retry is returned.
                context.Request.Headers!["Authorization"] = "Bearer " + outcome.Result;
                return RetryDecision.Retry();
            }

            // Whoever has signed in since then stays signed in.
            if (!TokenStorage.IsCurrent(session))
                return RetryDecision.HandledError();
            // No token came, but the refresh was not refused either. The session is kept, and this
            // exception leaves the chain without asking a further link.
            if (!Refresh.IsRefused)
                throw new ApiException(NetworkErrorType.ServiceUnavailable, (int)NetworkErrorType.ServiceUnavailable, "No answer to the token refresh", null, null);
            // One failed refresh can serve many waiting calls; only the leader ends the session,
            // so it happens once.
            if (outcome.IsLeader)
                LogoutGate.EndSession();
            return RetryDecision.HandledError();
        }
        catch (HandledNetworkException)
        {
            return RetryDecision.HandledError();
        }
    }

    async Task<string?> DoUnauthorisedLeaderLoop(RestRetryContext context, string session, CancellationToken token)
    {
        // Starts at the rounds already used, so a call refused again after a good refresh goes on
        // counting. With a maximum of 3, the rounds 0, 1 and 2 wait 0, 100 and 372 ms.
        for (var i = context.GetPolicyAttempt(RefreshCycleKey); i < maxUnauthorisedAttempts && TokenStorage.IsCurrent(session); i++)
        {
            var wait = delayCalculator.CalculateDelay(i);
            if (wait > TimeSpan.Zero)
                await Wait.Seconds(wait.TotalSeconds, token);
            // Counted before the refresh, so that a round that throws is used up as well.
            context.IncrementPolicyAttempt(RefreshCycleKey);
            try
            {
                var accessToken = await Refresh.RefreshAndStore(token);
                if (!string.IsNullOrWhiteSpace(accessToken))
                    return accessToken;
            }
            catch (Exception failure) when (failure is not HandledNetworkException)
            {
                Debug.LogException(failure);
            }
        }

        return null;
    }
}
