namespace Game.Web;

/// <summary>What both kinds of flow share: the pauses between polls, and that a poll which fails costs nothing but itself.</summary>
static class Polling
{
    /// <summary>For all polls after the player has left his page, however late their answers are.</summary>
    public const double LongestAfterPage = 20;

    static readonly DelayCalculator PollDelay = new(new Delay(500, 500, 2, 5000));

    public static double SecondsBefore(int attempt) => PollDelay.CalculateDelay(attempt).TotalSeconds;

    /// <summary>Ends at once when the token does, whatever the source makes of it.</summary>
    public static async Task<PollSnapshot<T>> TryPollAsync<T>(this IWebViewPollSource<T> source, int attempt, CancellationToken token = default)
        where T : struct
    {
        try
        {
            return await source.PollAsync(attempt, token).WaitAsync(token);
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            Debug.LogWarning($"Poll {attempt} of a web page's outcome failed, the next one follows: {e}");
            return PollSnapshot<T>.Continue();
        }
    }
}
