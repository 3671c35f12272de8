using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;

namespace Practice.Sockets;

/// <summary>One connection of an app, speaking Socket.IO in text frames. Whatever is sent goes out in that order.</summary>
public sealed class PlayerSocket(WebSocket socket, TimeProvider clock)
{
    const int LongestFrame = 64 * 1024;
    static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(25);
    static readonly TimeSpan PingTimeout = TimeSpan.FromSeconds(20);

    readonly Channel<string> outgoing = Channel.CreateUnbounded<string>();
    readonly Dictionary<int, Action> questions = [];
    readonly CancellationTokenSource cut = new();
    readonly Queue<Action?> pings = [];
    int questionsAsked;

    public string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>A connection can be dead long before anybody notices; what was heard is certain.</summary>
    public DateTimeOffset LastHeard { get; private set; } = clock.GetUtcNow();

    public void Send(string name, object? value) => Write("42" + Event(name, value));

    /// <summary>Sends an event that wants an answer. What stands in the answer never matters, only that it comes.</summary>
    public void Ask(string name, object? value, Action answered)
    {
        int id;
        lock (questions)
            questions[id = questionsAsked++] = answered;
        Write($"42{id}{Event(name, value)}");
    }

    /// <summary>Whoever answers has got all that was sent before.</summary>
    public void Ping(Action? answered = null)
    {
        lock (pings)
        {
            pings.Enqueue(answered);
            Write("2");
        }
    }

    /// <summary>Takes leave; the app comes back by itself.</summary>
    public void SayGoodbye()
    {
        Write("41");
        outgoing.Writer.TryComplete();
    }

    /// <summary>Breaks the connection without a word.</summary>
    public void Cut() => cut.Cancel();

    public void Write(string frame) => outgoing.Writer.TryWrite(frame);

    /// <summary>
    /// Runs until either side ends it. The first handler decides whether the app may come in and is told of it again at the end;
    /// the second one answers its events.
    /// </summary>
    public async Task RunAsync(Func<bool> enter, Action leave, Func<string, JsonElement, Task<object?>> answer, CancellationToken stopping)
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(cut.Token, stopping);
        var sending = SendAsync(ended);
        var pinging = PingAsync(ended);
        var isInside = false;
        try
        {
            Write($$"""0{"sid":"{{Id}}","upgrades":[],"pingInterval":{{PingInterval.TotalMilliseconds}},"pingTimeout":{{PingTimeout.TotalMilliseconds}},"maxPayload":{{LongestFrame}}}""");
            while (await ReceiveAsync(ended.Token) is { } frame)
            {
                LastHeard = clock.GetUtcNow();
                if (frame.StartsWith("40", StringComparison.Ordinal) && !isInside)
                {
                    // The app has to hear that it is let in before anything else.
                    isInside = enter();
                    if (!isInside)
                        break;
                }
                else if (frame.StartsWith("42", StringComparison.Ordinal) && isInside)
                {
                    await AnswerAsync(frame[2..], answer);
                }
                else if (frame.StartsWith("43", StringComparison.Ordinal))
                {
                    Answered(frame[2..]);
                }
                else if (frame == "3")
                {
                    Ponged();
                }
                else if (frame is "1" or "41")
                {
                    break;
                }
            }
        }
        catch (Exception)
        {
            // A broken line and a frame that makes no sense end alike; what goes wrong in an answer is told by whoever gives it.
        }
        finally
        {
            if (isInside)
                leave();
            outgoing.Writer.TryComplete();
            await sending;
            await HearGoodbyeAsync();
            await ended.CancelAsync();
            await pinging;
            socket.Abort();
        }
    }

    async Task AnswerAsync(string packet, Func<string, JsonElement, Task<object?>> answer)
    {
        var start = packet.IndexOf('[');
        var id = packet[..start];
        using var content = JsonDocument.Parse(packet[start..]);
        var parts = content.RootElement;
        var result = await answer(parts[0].GetString() ?? "", parts.GetArrayLength() > 1 ? parts[1].Clone() : default);
        if (id != "" && result is not null)
            Write($"43{id}[{Json.Write(result)}]");
    }

    void Answered(string packet)
    {
        Action? answered;
        lock (questions)
            questions.Remove(int.Parse(packet[..packet.IndexOf('[')]), out answered);
        answered?.Invoke();
    }

    void Ponged()
    {
        Action? answered;
        lock (pings)
            pings.TryDequeue(out answered);
        answered?.Invoke();
    }

    async Task SendAsync(CancellationTokenSource ended)
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync(ended.Token))
            {
                await socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, endOfMessage: true, ended.Token);
            }

            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ended.Token);
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
            await ended.CancelAsync();
        }
    }

    async Task PingAsync(CancellationTokenSource ended)
    {
        try
        {
            while (clock.GetUtcNow() - LastHeard < PingInterval + PingTimeout)
            {
                await Task.Delay(PingInterval, clock, ended.Token);
                Ping();
            }

            await ended.CancelAsync();
        }
        catch (OperationCanceledException)
        {
        }
    }

    /// <summary>Hanging up at once could take the last words off the line.</summary>
    async Task HearGoodbyeAsync()
    {
        try
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
            while (await ReceiveAsync(patience.Token) is not null)
            {
            }
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
        }
    }

    async Task<string?> ReceiveAsync(CancellationToken ended)
    {
        var buffer = new byte[4096];
        using var frame = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), ended);
            if (part.MessageType != WebSocketMessageType.Text || frame.Length + part.Count > LongestFrame)
                return null;
            frame.Write(buffer, 0, part.Count);
            if (part.EndOfMessage)
                return Encoding.UTF8.GetString(frame.GetBuffer(), 0, (int)frame.Length);
        }
    }

    static string Event(string name, object? value) => value is null ? Json.Write(new[] { name }) : Json.Write(new[] { name, value });
}
