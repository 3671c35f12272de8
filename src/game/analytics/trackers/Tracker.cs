namespace Game.Analytics;

/// <summary>Turns what happens into events. It neither waits nor fails: whoever calls it has more important things to do.</summary>
public abstract class Tracker(IPlayerManager playerManager)
{
    protected IPlayerModel Player => playerManager.ModelReadonly;

    protected string? PlayerId => Player.PlayerId;

    protected string? SessionId => Player.SessionId;

    protected static void Track(Func<Task> send) => TrackAsync(send).Forget();

    static async Task TrackAsync(Func<Task> send)
    {
        try
        {
            await send();
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[Analytics] An event is lost: " + failure.Message);
        }
    }
}
