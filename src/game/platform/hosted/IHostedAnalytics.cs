namespace Game.Platform;

public interface IHostedAnalytics
{
    /// <summary>Hands an event over to be sent. A name that is empty or longer than 40 characters is dropped with a warning.</summary>
    void LogEvent(string eventName, IReadOnlyList<EventParameter>? parameters = null);
}
