/*
 * Holds a timed-out call until the player has answered: yes sends it again without a wait, no ends
 * it as handled. Other error types go to the next link.
 */
namespace Game.Backend;

/// <summary>Asks the player what to do about a lost connection.</summary>
public sealed class ConnectionLostRetryPolicy(IConnectionIssueController connectionIssueController, ARetryPolicy? next = null) : ARetryPolicy(next)
{
    protected override bool CanHandle(NetworkErrorType networkError) => networkError == NetworkErrorType.Timeout;

    protected override async Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token)
    {
        Debug.LogWarning($"[ConnectionLostRetryPolicy] Connection lost: {context.Exception.Message}. Holding {context.Request.BuildUrl()}");
        // No count of tries is kept here, so each new timeout asks again.
        return await connectionIssueController.ShowRequestTimeoutAndWait(token) ? RetryDecision.Retry() : RetryDecision.HandledError();
    }
}
