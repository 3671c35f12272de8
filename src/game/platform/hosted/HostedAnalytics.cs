namespace Game.Platform;

public interface IHostedAnalytics
{
    /// <summary>
    /// Ends when the event has arrived, however long the service is away; fails when it was refused. A name that is empty or
    /// longer than 40 characters is dropped with a warning.
    /// </summary>
    Task LogEventAsync(string eventName, IReadOnlyList<EventParameter>? parameters = null);
}

/// <summary>Where every analytics event of the app ends up.</summary>
public sealed class HostedAnalytics : IHostedAnalytics
{
    const int LongestName = 40;

    static readonly Dictionary<string, string> Consent = new()
    {
        ["ad personalization"] = "granted",
        ["ad storage"] = "granted",
        ["ad user data"] = "granted",
        ["analytics storage"] = "granted",
    };

    static readonly Dictionary<string, string> Properties = new() { ["allow_personalized_ads"] = "True" };

    readonly HostedQueue<Event> queue = new(events => HostedConnection.CallAsync(HttpMethod.Post, "analytics",
        new { userId = Installation.Id, consent = Consent, properties = Properties, events }));

    public static HostedAnalytics Instance { get; internal set; } = new();

    internal void Initialize() => queue.Start();

    public Task LogEventAsync(string eventName, IReadOnlyList<EventParameter>? parameters = null)
    {
        if (eventName is not { Length: > 0 and <= LongestName })
        {
            Debug.LogWarning($"[HostedAnalytics] Event name is not valid: {eventName}");
            return Task.CompletedTask;
        }

        Debug.Log($"[HostedAnalytics] {eventName}, {parameters?.Count ?? 0} parameters");
        return queue.Add(new Event(eventName, (parameters ?? []).ToDictionary(parameter => parameter.Name, parameter => parameter.Value)));
    }

    sealed record Event(string Name, Dictionary<string, object> Parameters);
}
