namespace Game.Session;

/// <summary>Whatever somebody else has to answer: in the end the start goes on without it. The work itself is not stopped.</summary>
static class Patience
{
    /// <summary>False when it takes longer; a failure counts as the end.</summary>
    public static async Task<bool> IsOverWithin(this Task work, TimeSpan limit, string what, CancellationToken token = default)
    {
        var isOver = await Task.WhenAny(work, Task.Delay(limit, Clock.Real, token)) == work;
        token.ThrowIfCancellationRequested();
        if (!isOver)
            Debug.LogWarning($"[SplashScreen] No answer within {limit.TotalSeconds:0} s: {what}");
        return isOver;
    }

    /// <summary>Another result when it takes longer.</summary>
    public static async Task<T> OrAfter<T>(this Task<T> work, TimeSpan limit, T otherwise, string what, CancellationToken token = default) =>
        await work.IsOverWithin(limit, what, token) ? await work : otherwise;
}
