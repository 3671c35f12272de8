using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;

namespace Game.Match;

/// <summary>Something that the server says. The payload is the JSON of its first value, of a text the text itself; null when there is none.</summary>
/// <param name="Acknowledge">Answers the server; fails when the connection is gone.</param>
public readonly record struct SocketIoEvent(string Name, string? Payload, Func<Task> Acknowledge);

/// <summary>The server's word why it does not let the app in.</summary>
public sealed class SocketIoRefusalException(string reason) : Exception(reason);

/// <summary>One Socket.IO connection over a web socket, from its handshake to its end. What it hands over comes on threads of its own.</summary>
public sealed class SocketIoConnection
{
    public const string ClosedByServer = "io server disconnect";

    static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(2);

    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource ended = new();
    readonly ConcurrentDictionary<int, Action<string?>> questions = [];
    readonly Lock sending = new();
    readonly byte[] part = new byte[4096];
    Task lastSent = Task.CompletedTask;
    TimeSpan longestSilence = Timeout.InfiniteTimeSpan;
    int lastQuestion;
    volatile bool isOpen;

    SocketIoConnection() => ended.Token.Register(socket.Abort);

    public bool IsOpen => isOpen;

    /// <summary>Ends when the server has let the app in. Whatever it says after that waits until somebody listens.</summary>
    public static async Task<SocketIoConnection> OpenAsync(
        Uri address, IReadOnlyDictionary<string, string> headers, TimeSpan timeout, CancellationToken token)
    {
        var connection = new SocketIoConnection();
        foreach (var (name, value) in headers)
            connection.socket.Options.SetRequestHeader(name, value);

        using var patience = CancellationTokenSource.CreateLinkedTokenSource(token);
        patience.CancelAfter(timeout);
        try
        {
            await Task.Run(() => connection.ShakeHandsAsync(address, patience.Token), CancellationToken.None);
            return connection;
        }
        catch (Exception failure)
        {
            connection.End();
            if (failure is OperationCanceledException && !token.IsCancellationRequested)
                throw new TimeoutException($"no handshake within {timeout.TotalSeconds} s");
            throw;
        }
    }

    /// <summary>Hands over all that the server says, in order, until the connection ends; answers why it did.</summary>
    public Task<string> ListenAsync(Action<SocketIoEvent> hear) => Task.Run(async () =>
    {
        try
        {
            while (await ReceiveAsync(ended.Token) is { } packet)
            {
                if (packet == "41")
                    return ClosedByServer;
                if (packet == "2")
                    _ = SendAsync("3");
                else if (packet is ['4', '2' or '3', ..])
                    TryRead(packet, hear);
            }

            return "transport close";
        }
        catch (OperationCanceledException)
        {
            return ended.IsCancellationRequested ? "io client disconnect" : "ping timeout";
        }
        catch (Exception failure) when (IsEnd(failure))
        {
            return "transport error: " + failure.Message;
        }
        finally
        {
            End();
        }
    });

    public Task EmitAsync(string name, params object[] data) => SendAsync("42" + Write([name, .. data]));

    /// <summary>Emits an event that wants an answer: the first value of it, or null when the connection ends before it comes.</summary>
    public void Ask(string name, object[] data, Action<string?> answered)
    {
        var id = Interlocked.Increment(ref lastQuestion);
        questions[id] = answered;
        _ = SendAsync($"42{id}{Write([name, .. data])}");
        if (!isOpen)
            Answer(id, null);
    }

    /// <summary>Takes leave of the server. Whoever listens hears the end.</summary>
    public async Task CloseAsync()
    {
        if (!isOpen)
            return;
        isOpen = false;
        ended.CancelAfter(LongestFarewell);
        try
        {
            await SendAsync("41");
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ended.Token);
        }
        catch (Exception failure) when (IsEnd(failure))
        {
            // The server has gone first.
        }
    }

    /// <summary>Gives up a dead line, and with it whatever the server has not heard yet.</summary>
    public void Abandon()
    {
        isOpen = false;
        ended.Cancel();
    }

    async Task ShakeHandsAsync(Uri address, CancellationToken token)
    {
        await socket.ConnectAsync(address, Network.Sockets, token);
        if (await ReceiveAsync(token) is not ['0', .. var greeting])
            throw new WebSocketException("no Socket.IO server");
        using (var manners = JsonDocument.Parse(greeting))
        {
            longestSilence = TimeSpan.FromMilliseconds(
                manners.RootElement.GetProperty("pingInterval").GetInt32() + manners.RootElement.GetProperty("pingTimeout").GetInt32());
        }

        await SendAsync("40");
        while (true)
        {
            switch (await ReceiveAsync(token))
            {
                case ['4', '0', ..]:
                    isOpen = true;
                    return;
                case ['4', '4', .. var refusal]:
                    throw new SocketIoRefusalException(refusal);
                case null:
                    throw new WebSocketException("closed during the handshake");
            }
        }
    }

    void TryRead(string packet, Action<SocketIoEvent> hear)
    {
        try
        {
            Read(packet, hear);
        }
        catch (Exception failure) when (failure is System.Text.Json.JsonException or FormatException or ArgumentException)
        {
            Debug.LogWarning("[PlayerSocket]: dropped a packet that makes no sense: " + failure.Message);
        }
    }

    void Read(string packet, Action<SocketIoEvent> hear)
    {
        var start = packet.IndexOf('[');
        int? id = start > 2 ? int.Parse(packet.AsSpan(2, start - 2)) : null;
        using var content = JsonDocument.Parse(packet.AsMemory(start));
        var values = content.RootElement.EnumerateArray().Select(value => value.ToString()).ToList();
        if (packet[1] == '2')
            hear(new SocketIoEvent(values[0], values.ElementAtOrDefault(1), () => id is null ? Task.CompletedTask : SendAsync($"43{id}[]")));
        else if (id is { } question)
            // One that says nothing is an answer all the same.
            Answer(question, values.FirstOrDefault() is { Length: > 0 } value ? value : "{}");
    }

    void Answer(int id, string? text)
    {
        if (questions.TryRemove(id, out var answered))
            answered(text);
    }

    // Without a detour over another thread, so that a command is on the wire when the call returns.
    Task SendAsync(string packet)
    {
        lock (sending)
            return lastSent = SendAfter(lastSent);

        async Task SendAfter(Task before)
        {
            try
            {
                await before.ConfigureAwait(false);
                await socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, ended.Token).ConfigureAwait(false);
            }
            catch (Exception failure) when (IsEnd(failure))
            {
                // No fault of the app's: whoever listens hears the end.
                throw new OperationCanceledException("The connection has ended.", failure);
            }
        }
    }

    /// <summary>Null at the end of the line.</summary>
    async Task<string?> ReceiveAsync(CancellationToken token)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(token);
        silence.CancelAfter(longestSilence);
        using var packet = new MemoryStream();
        while (true)
        {
            var received = await socket.ReceiveAsync(part.AsMemory(), silence.Token);
            if (received.MessageType == WebSocketMessageType.Close)
                return null;
            packet.Write(part, 0, received.Count);
            if (packet.Length > Network.LargestMessage)
                throw new WebSocketException("a packet is too large");
            if (received.EndOfMessage)
                return Encoding.UTF8.GetString(packet.GetBuffer(), 0, (int)packet.Length);
        }
    }

    void End()
    {
        isOpen = false;
        ended.Cancel();
        socket.Dispose();
        foreach (var id in questions.Keys)
            Answer(id, null);
    }

    /// <summary>What a socket fails with when there is nobody at the other end any more, or it has been closed here.</summary>
    static bool IsEnd(Exception failure) => failure is WebSocketException or OperationCanceledException or ObjectDisposedException;

    static string Write(object[] values) => Json.Write(values);
}
