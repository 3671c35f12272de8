/*
 * Walks a failed try along the chain: a link is asked only if it can handle the error type, and
 * its answer stands unless it is Throw. Throw from the last link, or no link that can handle the
 * error, makes the call fail.
 */
namespace Game.Backend;

/// <summary>One link of the retry chain: it decides about a failed try or hands it on.</summary>
public abstract class ARetryPolicy(ARetryPolicy? next = null) : IRetryPolicy
{
    public ARetryPolicy? NextPolicy { get; } = next;

    public async Task<RetryDecision> EvaluateAsync(RestRetryContext context, CancellationToken token)
    {
        if (CanHandle(context.Exception.NetworkErrorType))
        {
            var decision = await HandleInternal(context, token);
            if (decision.Action != RetryAction.Throw)
                return decision;
        }

        return NextPolicy is null ? RetryDecision.Throw() : await NextPolicy.EvaluateAsync(context, token);
    }

    protected abstract bool CanHandle(NetworkErrorType networkError);

    protected abstract Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token);
}
