using System.Text;

namespace Game.Tests.Video;

/// <summary>The media server's websocket, played by the test.</summary>
sealed class FakeSocket : IStreamSocket
{
    readonly Queue<string> incoming = [];

    public event Action? OnOpen;
    public event Action<string>? OnError;
    public event Action<int>? OnClose { add { } remove { } }
    public event Action<byte[]>? OnMessage;

    public bool IsOpen { get; private set; }
    public List<string> Sent { get; } = [];

    public void Open()
    {
    }

    public void Accept()
    {
        IsOpen = true;
        OnOpen?.Invoke();
    }

    public void Fail(string error)
    {
        IsOpen = false;
        OnError?.Invoke(error);
    }

    public void Receive(string message) => incoming.Enqueue(message);

    public void Send(string text) => Sent.Add(text);

    public void DeliverMessages()
    {
        while (incoming.TryDequeue(out var message))
            OnMessage?.Invoke(Encoding.UTF8.GetBytes(message));
    }

    public void Dispose() => IsOpen = false;
}
