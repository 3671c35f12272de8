/*
 * Turns one failed try into a decision about the call.
 */
namespace Game.Backend;

public interface IRetryPolicy
{
    Task<RetryDecision> EvaluateAsync(RestRetryContext context, CancellationToken token);
}
