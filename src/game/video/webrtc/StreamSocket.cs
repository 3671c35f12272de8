using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Game.Video;

public sealed class StreamSocket(string address) : IStreamSocket
{
    readonly ClientWebSocket _socket = new();
    readonly CancellationTokenSource _closing = new();
    readonly ConcurrentQueue<byte[]> _received = new();
    readonly Channel<string> _outgoing = Channel.CreateUnbounded<string>();

    public event Action? OnOpen;
    public event Action<string>? OnError;
    public event Action<int>? OnClose;
    public event Action<byte[]>? OnMessage;

    public bool IsOpen => _socket.State == WebSocketState.Open;

    public void Open()
    {
        Task connecting = _socket.ConnectAsync(new Uri(address), _closing.Token);
        _ = Task.Run(() => Run(connecting));
    }

    public void Send(string text) => _outgoing.Writer.TryWrite(text);

    public void DeliverMessages()
    {
        while (_received.TryDequeue(out byte[]? message))
            OnMessage?.Invoke(message);
    }

    public void Dispose()
    {
        _outgoing.Writer.TryComplete();
        _closing.CancelAfter(TimeSpan.FromSeconds(2));
    }

    async Task Run(Task connecting)
    {
        try
        {
            await connecting;
            OnOpen?.Invoke();
            Task sending = SendAll();
            await ReceiveAll();
            _outgoing.Writer.TryComplete();
            await sending;
            OnClose?.Invoke((int)(_socket.CloseStatus ?? WebSocketCloseStatus.Empty));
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
            _socket.Dispose();
        }
    }

    /// <summary>Sends one text after the other, and says good-bye when no more can come.</summary>
    async Task SendAll()
    {
        await foreach (string text in _outgoing.Reader.ReadAllAsync(_closing.Token))
            await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, _closing.Token);
        if (_socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
            await _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _closing.Token);
    }

    async Task ReceiveAll()
    {
        var part = new byte[16 * 1024];
        using var message = new MemoryStream();
        while (true)
        {
            WebSocketReceiveResult result = await _socket.ReceiveAsync(part, _closing.Token);
            if (result.MessageType == WebSocketMessageType.Close)
                return;
            message.Write(part, 0, result.Count);
            if (!result.EndOfMessage)
                continue;
            _received.Enqueue(message.ToArray());
            message.SetLength(0);
        }
    }
}
