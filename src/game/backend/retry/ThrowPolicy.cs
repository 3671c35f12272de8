namespace Game.Backend;

/// <summary>Ends a chain: the call fails with its error.</summary>
public sealed class ThrowPolicy : ARetryPolicy
{
    protected override bool CanHandle(NetworkErrorType networkError) => true;

    protected override Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token) =>
        Task.FromResult(RetryDecision.Throw());
}
