using Engine;
using Game.Content;

namespace Game.Backend;

/// <summary>
/// For calls that a player waits for. One that gets no answer is ended, not left alone: it would be sent again minutes
/// later, when the player has long done something else.
/// </summary>
public static class ShortWait
{
    const double LongestSeconds = 20;

    public static async Task<Response<T>> For<T>(Func<CancellationToken, Task<Response<T>>> call, CancellationToken token = default, double atMost = LongestSeconds)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(atMost), Clock.Real);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, token);
        try
        {
            var response = await call(either.Token);
            // A player may have read a notice all that time.
            if (response.Success || response.HandledError || !limit.IsCancellationRequested)
                return response;
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
        }

        return new(new ApiException(NetworkErrorType.Timeout, (int)NetworkErrorType.Timeout, $"No answer within {atMost} s", null, null))
        {
            ErrorMessage = LocalizationService.Get(LocKeys.Error.RequestTimeout),
        };
    }
}
