using System.Text.Json;

namespace Practice.Hosted;

/// <summary>Analytics events, crash reports and where the players came from, for tests and the tester's page. Kept in memory only.</summary>
public sealed class Reports
{
    const int Kept = 5000;

    readonly Lock gate = new();
    readonly Queue<Entry> events = [];
    readonly Queue<Crash> crashes = [];
    readonly Dictionary<string, JsonElement> attributions = [];
    readonly Dictionary<string, string> customers = [];
    long count;

    public sealed record Entry(long Number, string Name, JsonElement Parameters, string? UserId);

    public sealed record Batch(Event[] Events, string? UserId = null);

    public sealed record Crash(string DeviceId, JsonElement Report);

    public sealed record Event(string Name, JsonElement Parameters);

    public void Add(Batch batch)
    {
        lock (gate)
        {
            foreach (var happened in batch.Events)
            {
                Keep(events, new Entry(++count, happened.Name, happened.Parameters, batch.UserId));
            }
        }
    }

    public void AddCrash(Crash crash)
    {
        lock (gate)
            Keep(crashes, crash);
    }

    /// <summary>What the app says of its installation whenever this player signs in.</summary>
    public void SetAttribution(string playerId, JsonElement attribution)
    {
        lock (gate)
            attributions[playerId] = attribution;
    }

    /// <summary>Whom the attribution service takes for the owner of a device.</summary>
    public void SetCustomer(string deviceId, string playerId)
    {
        lock (gate)
            customers[deviceId] = playerId;
    }

    public object Origins()
    {
        lock (gate)
            return new { Attributions = attributions.ToDictionary(), Customers = customers.ToDictionary() };
    }

    public Entry[] EventsSince(long number)
    {
        lock (gate)
            return [.. events.Where(entry => entry.Number > number)];
    }

    public Crash[] Crashes()
    {
        lock (gate)
            return [.. crashes];
    }

    static void Keep<T>(Queue<T> queue, T item)
    {
        queue.Enqueue(item);
        if (queue.Count > Kept)
            queue.Dequeue();
    }
}
