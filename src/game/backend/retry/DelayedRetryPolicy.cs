/*
 * Answers with a growing wait until the call has used up its tries, then passes the failure on.
 * The error types listed in CanHandle go straight to the next link.
 */
namespace Game.Backend;

/// <summary>Sends again after a wait, for failures that may pass by themselves.</summary>
public sealed class DelayedRetryPolicy(int maxAttemptCount, Delay? delay = null, ARetryPolicy? next = null) : ARetryPolicy(next)
{
    readonly int maxAttemptCount = maxAttemptCount;
    readonly DelayCalculator delay = new(delay ?? new Delay(100, 150, MathF.E, int.MaxValue));

    protected override bool CanHandle(NetworkErrorType networkError) => networkError is not (
        NetworkErrorType.Unknown
        or NetworkErrorType.InsufficientFunds
        or NetworkErrorType.Forbidden
        or NetworkErrorType.UnprocessableEntity
        or NetworkErrorType.ResponseError
        or NetworkErrorType.EmptyResponseError
        or NetworkErrorType.DeserializationError);

    protected override Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token)
    {
        // Attempt includes the failed try, so a maximum of 3 still sends again after the third
        // failure and gives up on the fourth. It counts the tries of the whole call, also those
        // that other links have asked for.
        if (maxAttemptCount < context.Attempt)
            return Task.FromResult(RetryDecision.Throw());

        var wait = delay.CalculateDelay(context.Attempt);
        Debug.LogWarning($"Retrying in {wait.TotalSeconds} seconds... Attempt {context.Attempt}/{maxAttemptCount}");
        return Task.FromResult(RetryDecision.Retry(wait));
    }
}
