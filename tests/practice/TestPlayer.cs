/*
 * Signs an app in, opens a websocket-only Socket.IO connection with its access token, and lets a
 * test talk over it. Arriving events go from the socket's handler into an unbounded channel;
 * HearAsync takes them out one at a time and appends each to the list behind All. All therefore
 * shows what HearAsync has read, not what is still waiting in the channel. The socket exists only
 * after ConnectAsync, which StartAsync calls, while channel and list are kept when a test
 * disconnects and connects again.
 */
using System.Collections.Specialized;
using System.Text.Json;
using System.Threading.Channels;
using SocketIOClient;

namespace Practice.Tests;

/// <summary>An app with its player socket, played by the test. Keeps all that it hears, in order.</summary>
public sealed class TestPlayer : IAsyncDisposable
{
    readonly Channel<Heard> heard = Channel.CreateUnbounded<Heard>();
    readonly List<Heard> all = [];
    SocketIO socket = null!;

    public sealed record Heard(string Name, JsonElement Value);

    public required TestApp App { get; init; }
    public required string Address { get; init; }
    public IReadOnlyList<Heard> All => all;

    /// <summary>Whether the prize is watched to the end.</summary>
    public bool Confirms { get; set; } = true;

    public static async Task<TestPlayer> StartAsync(TestServer server, string provider = "guest", string? accountId = null)
    {
        var app = await TestApp.SignedInAsync(server, provider, accountId);
        var player = new TestPlayer { App = app, Address = server.Address };
        await player.ConnectAsync();
        return player;
    }

    public async Task ConnectAsync()
    {
        // With reconnection off, a lost connection stays lost until the test itself calls
        // ConnectAsync.
        socket = new SocketIO(new Uri(Address), new SocketIOOptions
        {
            Transport = SocketIOClient.Common.TransportProtocol.WebSocket,
            Reconnection = false,
            Query = new NameValueCollection { ["token"] = App.AccessToken },
        });
        socket.OnAny(async (name, context) =>
        {
            var value = JsonDocument.Parse(context.RawText).RootElement;
            // The payload is the array's second element, after the name; an event without one is
            // kept with a default JsonElement, whose ValueKind is Undefined.
            heard.Writer.TryWrite(new Heard(name, value.GetArrayLength() > 1 ? value[1].Clone() : default));
            // The event is already in the channel here, so a test may hear it before the
            // acknowledgement has gone out.
            if (name == "queue:confirm" || (name == "match:confirm:ready" && Confirms))
                await context.SendAckDataAsync([null!]);
        });
        await socket.ConnectAsync();
    }

    public async Task DisconnectAsync()
    {
        await socket.DisconnectAsync();
        socket.Dispose();
    }

    /// <summary>The next event of this name; others before it are passed over.</summary>
    public async Task<JsonElement> HearAsync(string name)
    {
        try
        {
            while (true)
            {
                // The 20 seconds start anew with each event, so a stream of other events can make
                // the whole wait longer.
                var next = await heard.Reader.ReadAsync().AsTask().WaitAsync(TimeSpan.FromSeconds(20));
                all.Add(next);
                if (next.Name == name)
                    return next.Value;
            }
        }
        catch (TimeoutException)
        {
            throw new TimeoutException($"Never heard {name}, only: {string.Join(", ", all.Select(one => one.Name))}");
        }
    }

    public async Task<JsonElement> SayAsync(string name, object? value = null)
    {
        // The acknowledgement comes in a callback; this carries its first argument back to the
        // caller, who waits at most 10 seconds after the event was sent.
        var answer = new TaskCompletionSource<JsonElement>();
        await socket.EmitAsync(name, value is null ? [] : [value], context =>
        {
            answer.TrySetResult(JsonDocument.Parse(context.RawText).RootElement[0].Clone());
            return Task.CompletedTask;
        });
        return await answer.Task.WaitAsync(TimeSpan.FromSeconds(10));
    }

    /// <summary>Enters a game and takes the place in its queue.</summary>
    public async Task<string> EnterAsync(string game = "gems-warmup", int stake = 500)
    {
        var queueId = await App.EnterAsync(game, stake);
        await SayAsync("queue:join", new { queueId });
        return queueId;
    }

    public async ValueTask DisposeAsync() => await DisconnectAsync();
}
