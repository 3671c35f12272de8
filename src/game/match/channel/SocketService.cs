namespace Game.Match;

public interface ISocketService
{
    /// <summary>The one channel of the present match. Whoever brings his own events gets a channel that tells them, if need be a new one.</summary>
    SocketIoControllerWithStreamDirect GetOrCreateShared(SocketIoEvents? events = null);

    void DisposeShared();
}

public sealed class SocketService(IPlayerSocketService playerSocket) : ISocketService
{
    SocketIoControllerWithStreamDirect? shared;

    public SocketIoControllerWithStreamDirect GetOrCreateShared(SocketIoEvents? events = null)
    {
        // A late request of the last match may have left a channel behind that the next one would never hear.
        if (events is not null && shared?.EventsAggr != events)
            DisposeShared();
        return shared ??= new(playerSocket, events ?? new SocketIoEvents());
    }

    public void DisposeShared()
    {
        shared?.Dispose();
        shared = null;
    }
}
