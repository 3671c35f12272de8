/*
 * Works out the wait before the next try from the number of the failed one, as base plus a growing
 * step, cut at the maximum.
 */
namespace Game.Backend;

/// <summary>How the waits between tries grow.</summary>
public readonly record struct Delay(int BaseDelayMs, int StepDelayMs, float StepFactor, int MaxDelayMs)
{
    public static Delay Constant(int milliseconds) => new(milliseconds, 0, 1, milliseconds);
}

public sealed class DelayCalculator(Delay delay)
{
    public TimeSpan CalculateDelay(int attempt)
    {
        if (attempt <= 0)
            return TimeSpan.Zero;

        double milliseconds = delay.BaseDelayMs;
        // With 100, 150 and e, attempt 1 waits 100 ms, attempt 2 508 and attempt 3 1208.
        if (attempt > 1)
            milliseconds += delay.StepDelayMs * Math.Pow(delay.StepFactor, attempt - 1);
        return TimeSpan.FromMilliseconds(Math.Round(Math.Min(milliseconds, delay.MaxDelayMs), MidpointRounding.AwayFromZero));
    }
}
