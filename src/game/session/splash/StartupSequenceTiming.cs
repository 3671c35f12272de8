namespace Game.Session;

/// <summary>How long the sections of the loading bar take at least, in seconds, and how far they reach, in percent.</summary>
static class StartupSequenceTiming
{
    public const float SIGNING_IN_MIN_DURATION = 0.7f, LOADING_PROFILE_MIN_DURATION = 1, CONNECTING_MIN_DURATION = 1.3f;

    /// <summary>The last run to 100 %: before the arena, and before anything that the player must do first.</summary>
    public const float READY_MIN_DURATION = 0.5f, TERMINAL_MIN_DURATION = 0.8f;

    public const int LOADING_PROFILE_CEILING = 40, CONNECTING_CEILING = 85;

    /// <summary>The bar waits no longer than this for the game to be ready behind it.</summary>
    public static readonly TimeSpan ConnectingSignalCap = TimeSpan.FromSeconds(10);

    /// <summary>What the start can do without is waited for no longer than this.</summary>
    public static readonly TimeSpan OptionalLimit = TimeSpan.FromSeconds(10);
}
