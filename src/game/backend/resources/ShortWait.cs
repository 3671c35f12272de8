namespace Game.Backend;

/// <summary>
/// For calls that a player waits for. One that gets no answer is ended, not left alone: it would be sent again minutes
/// later, when the player has long done something else. All calls that one tap sets off share a limit, too. While he is
/// asked something himself the clocks stand still: <see cref="LoadingScreen.Lift"/>.
/// </summary>
public static class ShortWait
{
    const double LongestSeconds = 20, LeastPause = 0.1;

    /// <summary>After a tap, with what is kept of it for the last word.</summary>
    const double LongestAfterTap = 30, LastWordSeconds = 5;

    /// <param name="isLastWord">Asks what has become of something: there is always a moment left for that.</param>
    public static async Task<Response<T>> For<T>(
        Func<CancellationToken, Task<Response<T>>> call, CancellationToken token = default, double atMost = LongestSeconds, bool isLastWord = false)
    {
        using var limit = new CancellationTokenSource();
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, token);
        using var answered = CancellationTokenSource.CreateLinkedTokenSource(token);
        EndAfter(atMost, isLastWord, limit, answered.Token).Forget();
        try
        {
            var response = await call(either.Token);
            if (response.Success || response.HandledError || !limit.IsCancellationRequested)
                return response;
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
        }
        finally
        {
            answered.Cancel();
        }

        return new(new ApiException(NetworkErrorType.Timeout, (int)NetworkErrorType.Timeout, $"No answer within {atMost} s", null, null))
        {
            ErrorMessage = LocalizationService.Get(LocKeys.Error.RequestTimeout),
        };
    }

    static async Task EndAfter(double atMost, bool isLastWord, CancellationTokenSource limit, CancellationToken answered)
    {
        // What is asked while a page is open has nothing to do with the wait before it.
        var sinceTap = WaitingTime.SinceTap is { IsSetAside: false } running ? running : null;
        var forTap = isLastWord ? Math.Max(LongestAfterTap, (sinceTap?.Seconds ?? 0) + LastWordSeconds) : LongestAfterTap - LastWordSeconds;
        using var waited = new WaitingTime();
        while (Left() is var left and > 0)
            await Task.Delay(TimeSpan.FromSeconds(Math.Max(LeastPause, left)), Clock.Real, answered);
        limit.Cancel();

        double Left() => Math.Min(atMost - waited.Seconds, sinceTap is null ? atMost : forTap - sinceTap.Seconds);
    }
}
