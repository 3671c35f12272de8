namespace Game.Backend;

/// <summary>
/// For calls that a player waits for. One that gets no answer is ended, not left alone: it would be sent again minutes
/// later, when the player has long done something else. While he is asked something himself the clock stands still: <see cref="LoadingScreen.Lift"/>.
/// </summary>
public static class ShortWait
{
    const double LongestSeconds = 20, LeastPause = 0.1;

    public static async Task<Response<T>> For<T>(Func<CancellationToken, Task<Response<T>>> call, CancellationToken token = default, double atMost = LongestSeconds)
    {
        using var limit = new CancellationTokenSource();
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, token);
        using var answered = CancellationTokenSource.CreateLinkedTokenSource(token);
        EndAfter(atMost, limit, answered.Token).Forget();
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

    static async Task EndAfter(double seconds, CancellationTokenSource limit, CancellationToken answered)
    {
        using var waited = new WaitingTime();
        while (waited.Seconds < seconds)
            await Task.Delay(TimeSpan.FromSeconds(Math.Max(LeastPause, seconds - waited.Seconds)), Clock.Real, answered);
        limit.Cancel();
    }
}
