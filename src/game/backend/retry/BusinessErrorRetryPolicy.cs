/*
 * Looks for known business codes in the errors of a failed answer. Subclasses give their own code,
 * choose the error types in CanHandle and replace ProcessBusinessCode, while the search stays
 * here.
 */
namespace Game.Backend;

/// <summary>Ends the call at once when the back end names one of these codes: sending again would change nothing.</summary>
public class BusinessErrorRetryPolicy(IEnumerable<int> businessCodes, ARetryPolicy? next = null) : ARetryPolicy(next)
{
    readonly HashSet<int> handledBusinessCodes = [.. businessCodes];

    public BusinessErrorRetryPolicy(int businessCode, ARetryPolicy? next = null)
        : this([businessCode], next)
    {
    }

    protected override bool CanHandle(NetworkErrorType networkError) => networkError != NetworkErrorType.Unauthorized;

    protected override Task<RetryDecision> HandleInternal(RestRetryContext context, CancellationToken token)
    {
        // Stays null when the failure is of another exception type or brought no response body;
        // the next link is then asked.
        var errors = (context.Exception as JentriApiException)?.ResponseDto?.Errors;
        // With several matching errors, the first in the order of the response is taken.
        var error = errors?.Find(candidate => handledBusinessCodes.Contains(candidate.BusinessCode));
        return error is null ? Task.FromResult(RetryDecision.Throw()) : ProcessBusinessCode(error, context, token);
    }

    protected virtual Task<RetryDecision> ProcessBusinessCode(ErrorDto error, RestRetryContext context, CancellationToken token)
    {
        Debug.LogWarning($"[BusinessErrorRetryPolicy] Terminal business error {error.BusinessCode}: \"{error.Message}\". Bypassing.");
        return Task.FromResult(RetryDecision.Continue());
    }
}
