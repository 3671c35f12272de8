using System.Collections.Concurrent;
using System.Threading.Channels;

namespace Practice.Hosted;

/// <summary>The apps that are running now: each of them listens here for what happens outside the game.</summary>
public sealed class Apps
{
    readonly ConcurrentDictionary<Channel<Happening>, string> listeners = [];

    public sealed record Happening(string Name, object Data);

    public bool AreGone => listeners.IsEmpty;

    /// <summary>To the apps of one device, or to all.</summary>
    public void Tell(string? device, string name, object data)
    {
        foreach (var (listener, _) in listeners.Where(listener => device is null || listener.Value == device))
        {
            listener.Writer.TryWrite(new Happening(name, data));
        }
    }

    /// <summary>Begins when the app can miss nothing any more, and tells it of each happening from then on.</summary>
    public async Task ListenAsync(string device, Func<Task> begin, Func<Happening, Task> tell, CancellationToken gone)
    {
        var listener = Channel.CreateUnbounded<Happening>();
        listeners[listener] = device;
        try
        {
            await begin();
            await foreach (var happening in listener.Reader.ReadAllAsync(gone))
            {
                await tell(happening);
            }
        }
        finally
        {
            listeners.Remove(listener, out _);
        }
    }
}
