/*
 * Puts the failure before the player as a message and waits for the answer. Both answers end the
 * walk along the chain, so links behind this one are asked only about Unauthorized errors.
 */
namespace Game.Backend;

/// <summary>Shows the player what went wrong and leaves it to them whether to try again.</summary>
public sealed class InputRetryPolicy(
    IConnectionIssueController connectionIssueController,
    IResponseMessageProcessor messageProcessor,
    ARetryPolicy? next = null) : ARetryPolicy(next)
{
    protected override bool CanHandle(NetworkErrorType networkError) => networkError != NetworkErrorType.Unauthorized;

    protected override async Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token)
    {
        var messages = messageProcessor.GetMessage(new Response(context.Exception), out _, out _);
        // A refusal gives Continue, not HandledError, so the call still fails with its error.
        return await connectionIssueController.ShowConnectionIssueAndWait(messages.ResponseMessage, token)
            ? RetryDecision.Retry()
            : RetryDecision.Continue();
    }
}
