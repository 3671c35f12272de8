namespace Engine;

/// <summary>The two clocks of the app, in seconds since its start: game time, which can be scaled, and real time.</summary>
public static class Clock
{
    /// <summary>The furthest that one frame moves game time, however long it took.</summary>
    const float LongestStep = 1 / 3f;

    static readonly LoopTime game = new(), real = new();

    public static TimeProvider Game => game;
    public static TimeProvider Real => real;
    public static double GameNow => game.Now;

    /// <summary>Real seconds since the start; steady, whatever happens to the system's clock.</summary>
    public static double Now => real.Now;
    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }

    /// <summary>Speed of game time; 0 stands still.</summary>
    public static float Scale { get; set; } = 1;
    public static int Frame { get; private set; }

    internal static void Begin(double seconds, bool capped)
    {
        Frame++;
        RealDelta = (float)seconds;
        Delta = (capped ? Math.Min((float)seconds, LongestStep) : (float)seconds) * Scale;
    }

    internal static void RunTimers(double seconds)
    {
        real.Advance(seconds);
        game.Advance(Delta);
    }

    internal static void Reset()
    {
        game.Reset();
        real.Reset();
        Scale = 1;
        Frame = 0;
    }
}
