namespace Game.Backend;

public enum RequestGuardDecision
{
    Proceed,
    Retry,
    Abort,
}

/// <summary>Asked before every try of every request.</summary>
public interface IRequestGuard
{
    Task<RequestGuardDecision> EvaluateAsync(HttpRequest request, CancellationToken token);
}
