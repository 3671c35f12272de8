namespace Game.Backend;

/// <summary>A suspended player is told so and leaves, whatever the call was about.</summary>
public sealed class SuspendedAccountPolicy(IAccountSuspender accountSuspender, ARetryPolicy? next = null)
    : BusinessErrorRetryPolicy((int)ApplicationErrorType.SuspendedAccount, next)
{
    protected override bool CanHandle(NetworkErrorType networkError) => true;

    protected override async Task<RetryDecision> ProcessBusinessCode(ErrorDto error, RestRetryContext context, CancellationToken token)
    {
        await accountSuspender.Suspend(new Response([error]).ErrorsDetails);
        return RetryDecision.HandledError();
    }
}
