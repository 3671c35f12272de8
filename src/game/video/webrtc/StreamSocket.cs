/*
 * Carries text out and whole messages in over a ClientWebSocket. Open starts the connection and
 * leaves it to Run on the thread pool, which sends and receives side by side until either end
 * closes. Messages wait in a queue until the owner calls DeliverMessages, so OnMessage comes on
 * the owner's thread while the other events come from Run. An instance serves one connection,
 * because Run disposes the socket at its end.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Game.Video;

/// <summary>A websocket that hands over what it received only when asked. Its events may come on any thread.</summary>
public interface IStreamSocket : IDisposable
{
    event Action? OnOpen;
    event Action<string>? OnError;

    /// <summary>With the close code; 1000 is the normal one.</summary>
    event Action<int>? OnClose;
    event Action<byte[]>? OnMessage;

    bool IsOpen { get; }

    /// <summary>Starts to connect. An address that no socket can have throws at once.</summary>
    void Open();

    void Send(string text);

    void DeliverMessages();
}

public sealed class StreamSocket(string address) : IStreamSocket
{
    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource closing = new();
    readonly ConcurrentQueue<byte[]> received = new();
    /// <summary>
    /// Texts sent before the connection is open wait here until SendAll starts.
    /// </summary>
    readonly Channel<string> outgoing = Channel.CreateUnbounded<string>();

    public event Action? OnOpen;
    public event Action<string>? OnError;
    public event Action<int>? OnClose;
    public event Action<byte[]>? OnMessage;

    public bool IsOpen => socket.State == WebSocketState.Open;

    public void Open()
    {
        // Called outside the task, so that a malformed address throws to the caller of Open
        // instead of ending in OnError.
        var connecting = socket.ConnectAsync(new Uri(address), Network.Sockets, closing.Token);
        _ = Task.Run(() => Run(connecting));
    }

    /// <summary>
    /// Once the channel is completed, TryWrite returns false and the text is dropped.
    /// </summary>
    public void Send(string text) => outgoing.Writer.TryWrite(text);

    public void DeliverMessages()
    {
        while (received.TryDequeue(out var message))
            OnMessage?.Invoke(message);
    }

    public void Dispose()
    {
        // Completing the channel lets SendAll finish what is queued and say good-bye. After two
        // seconds the token cancels whatever still waits, such as a server that doesn't answer.
        outgoing.Writer.TryComplete();
        closing.CancelAfter(TimeSpan.FromSeconds(2));
    }

    async Task Run(Task connecting)
    {
        try
        {
            await connecting;
            OnOpen?.Invoke();
            var sending = SendAll();
            await ReceiveAll();
            // The other end has closed, so no more texts are taken; SendAll then runs out and
            // answers the close.
            outgoing.Writer.TryComplete();
            await sending;
            // A close without a status is reported as 1005, the value of Empty.
            OnClose?.Invoke((int)(socket.CloseStatus ?? WebSocketCloseStatus.Empty));
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            OnError?.Invoke(e.Message);
        }
        finally
        {
            socket.Dispose();
        }
    }

    /// <summary>Sends one text after the other, and says good-bye when no more can come.</summary>
    async Task SendAll()
    {
        await foreach (var text in outgoing.Reader.ReadAllAsync(closing.Token))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, closing.Token);
        // CloseReceived counts too, as the other end still waits for our half of the close.
        if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, closing.Token);
    }

    async Task ReceiveAll()
    {
        var part = new byte[16 * 1024];
        using var message = new MemoryStream();
        while (true)
        {
            var result = await socket.ReceiveAsync(part, closing.Token);
            if (result.MessageType == WebSocketMessageType.Close)
                return;
            // A message may come in pieces: one of 40 KB needs at least three reads of 16 KB. The
            // pieces gather here until EndOfMessage.
            message.Write(part, 0, result.Count);
            // Checked after each piece, so a message without an end can't fill the memory. The
            // exception reaches OnError through Run.
            if (message.Length > Network.LargestMessage)
                throw new WebSocketException("A message is too large.");
            if (!result.EndOfMessage)
                continue;
            // ToArray copies, which lets the stream be emptied and used again for the next
            // message.
            received.Enqueue(message.ToArray());
            message.SetLength(0);
        }
    }
}
