namespace Game.Backend;

/// <summary>The one dialog about connection trouble. Each call ends with true for "try again" and false when the player closed it.</summary>
public interface IConnectionIssueController
{
    Task<bool> ShowInternetReachabilityAndWait(CancellationToken token = default);

    Task<bool> ShowRequestTimeoutAndWait(CancellationToken token = default);

    Task<bool> ShowConnectionIssueAndWait(string message, CancellationToken token = default);

    Task<bool> ShowPoorConnectionAndWait(CancellationToken token = default);
}
