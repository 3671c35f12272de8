namespace Game.Backend;

/// <summary>One failed try, as the retry chain sees it.</summary>
public sealed class RestRetryContext
{
    public RestRetryContext(HttpRequest request, ApiException exception, int attempt, Dictionary<string, int> policyAttempts)
    {
        ArgumentNullException.ThrowIfNull(policyAttempts);
        Request = request;
        Exception = exception;
        Attempt = attempt;
        PolicyAttempts = policyAttempts;
    }

    /// <summary>Headers changed here go out with the next try.</summary>
    public HttpRequest Request { get; }

    public ApiException Exception { get; }

    /// <summary>Tries made for this call so far, the failed one included.</summary>
    public int Attempt { get; }

    /// <summary>What each link has counted during this call.</summary>
    public Dictionary<string, int> PolicyAttempts { get; }

    public int GetPolicyAttempt(string key) => PolicyAttempts.GetValueOrDefault(key);

    public void IncrementPolicyAttempt(string key) => PolicyAttempts[key] = GetPolicyAttempt(key) + 1;
}
