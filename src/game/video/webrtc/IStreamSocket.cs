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
