namespace Game.Web;

/// <summary>Asks the back end how far the player is with his page.</summary>
public interface IWebViewPollSource<TTerminal>
    where TTerminal : struct
{
    /// <param name="attempt">The number of this poll, from 1 on; for the source's log lines.</param>
    Task<PollSnapshot<TTerminal>> PollAsync(int attempt, CancellationToken ct);
}
