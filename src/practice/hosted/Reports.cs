using System.Text.Json;

namespace Practice.Hosted;

/// <summary>Analytics events and crash reports, for tests and the tester's page. The last ones are kept, in memory only.</summary>
public sealed class Reports
{
    const int Kept = 5000;

    readonly Lock gate = new();
    readonly Queue<Entry> events = [];
    readonly Queue<Crash> crashes = [];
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
