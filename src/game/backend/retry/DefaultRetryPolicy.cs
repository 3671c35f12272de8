namespace Game.Backend;

/// <summary>Ends a chain: the call answers with default data.</summary>
public sealed class DefaultRetryPolicy : ARetryPolicy
{
    protected override bool CanHandle(NetworkErrorType networkError) => true;

    protected override Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token) =>
        Task.FromResult(RetryDecision.ReturnDefault());
}
