using System.Text.Json;

namespace Game.Platform;

/// <summary>What the hosted services tell this device on their own: push messages, new push tokens, a changed address.</summary>
public static class HostedEvents
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>Name and content, on the frame loop.</summary>
    public static event Action<string, JsonElement>? Received;

    /// <summary>Listens until the program ends, also over lost connections.</summary>
    internal static async Task ListenAsync()
    {
        var ended = Application.Exit;
        while (!ended.IsCancellationRequested)
        {
            try
            {
                await foreach (var item in HostedConnection.ListenAsync("events", ended))
                {
                    Tell(item.EventType, item.Data);
                    // However many come at once, the game goes on.
                    await Wait.NextFrame(ended);
                }
            }
            catch (Exception lost) when (lost is HttpRequestException or IOException or OperationCanceledException && !ended.IsCancellationRequested)
            {
                // The service is away for now.
            }
            await Task.Delay(Pause, Clock.Real, ended);
        }
    }

    internal static void Reset() => Received = null;

    static void Tell(string name, string content)
    {
        try
        {
            Received?.Invoke(name, JsonElement.Parse(content));
        }
        catch (Exception failure)
        {
            // One event that went wrong must not be the last one.
            Debug.LogException(failure);
        }
    }
}
