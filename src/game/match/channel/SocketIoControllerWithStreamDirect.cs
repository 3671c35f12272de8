/*
 * Raises the socket's messages about one match as events on the given SocketIoEvents, and sends
 * commands the other way. ConnectSocket registers the handlers and waits for the connection; after
 * that each message reaches its own handler, which reads the payload where it needs it, wraps it
 * in a model and raises the event. Register and Unregister share one flag and may be called
 * repeatedly. Dispose takes the handlers off but leaves the player's socket itself alone.
 */
namespace Game.Match;

/// <summary>The player's socket as one match needs it: commands go out, news come in as models.</summary>
public sealed class SocketIoControllerWithStreamDirect(IPlayerSocketService socket, SocketIoEvents events) : IDisposable
{
    const int ConnectWaitSeconds = 10;
    /// <summary>
    /// A loss that is over sooner than this is not reported as Disconnected.
    /// </summary>
    const int LongestHiccupSeconds = 1;

    /// <summary>
    /// Guards against adding the handlers twice, which would raise each event twice.
    /// </summary>
    bool registered;

    // The first connection is no return.
    bool hasBeenConnected;
    /// <summary>
    /// Cancelled by Dispose, to release a ConnectSocket that is still waiting.
    /// </summary>
    readonly CancellationTokenSource ended = new();
    /// <summary>
    /// The wait that runs after a loss; a new connection or Unregister stops it.
    /// </summary>
    readonly Latest loss = new();

    public SocketIoEvents EventsAggr => events;

    /// <summary>The queue that the player has joined here; unknown to an app that came back to its match.</summary>
    public string? QueueId { get; set; }

    public bool IsDisposing { get; private set; }

    /// <summary>False when there is no connection in time.</summary>
    public async Task<bool> ConnectSocket()
    {
        // Before the wait, so that news coming right with the connection finds its handlers. They
        // stay registered even when the wait fails.
        Register();
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(ConnectWaitSeconds), Clock.Real);
        // Ends at the time limit or at Dispose, whichever comes first; either way the caller gets
        // false.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, ended.Token);
        try
        {
            await socket.WaitForConnection(patience.Token);
            return true;
        }
        catch (OperationCanceledException)
        {
            Debug.LogWarning($"[MatchSocket]: player socket not connected within {ConnectWaitSeconds}s.");
            return false;
        }
    }

    /// <summary>Begins to hear the news; the handlers outlive lost connections.</summary>
    public void Register()
    {
        if (registered)
            return;
        registered = true;
        // With the socket already up, the next Connected is a return and raises Reconnected. With
        // it down, the next one is the first and raises nothing.
        hasBeenConnected = socket.IsConnected;
        Listen(socket.On, socket.OnWithAck);
        socket.Connected += OnSharedConnected;
        socket.Disconnected += OnSharedDisconnected;
    }

    public void Unregister()
    {
        if (!registered)
            return;
        registered = false;
        Listen(socket.Off, socket.OffWithAck);
        socket.Connected -= OnSharedConnected;
        socket.Disconnected -= OnSharedDisconnected;
        // Otherwise a loss just before this could still raise Disconnected a second later.
        loss.Stop();
    }

    public void Dispose()
    {
        // Set before the cancellation, because Cancel can run waiting code at once, and that code
        // should already see it.
        IsDisposing = true;
        ended.Cancel();
        Unregister();
    }

    /// <summary>The user's state after the use.</summary>
    public async Task<ParticipantMetadataModel> EmitBoosterUse(string code) =>
        new(await EmitWithAck<ParticipantMetadataDto>(SocketEventNames.MatchBoosterUse, new BoosterUsePayloadDto(code)));

    /// <summary>The default of the type when there is no answer.</summary>
    public async Task<T?> EmitWithAck<T>(string name, params object[] data)
    {
        // From Dispose on, nothing more is sent.
        if (IsDisposing)
            return default;
        var answer = await socket.EmitWithAck<T>(name, data);
        // A refusal is for whoever asked to judge.
        if (answer is null)
            Debug.LogWarning("[MatchSocket] ack error for event " + name);
        else
            Debug.Log($"[MatchSocket] {name} emitted with ack");
        return answer;
    }

    /// <summary>
    /// One list for both directions: Register passes the On methods and Unregister the Off methods,
    /// so a message added here is also taken off again. The delegates are made anew on each call,
    /// but those of the same method and object compare equal.
    /// </summary>
    void Listen(Action<string, Action<string?>> listen, Action<string, Action<string?, Func<Task>>> listenWithAck)
    {
        listen(SocketEventNames.RoundEnd, OnRoundEnd);
        listen(SocketEventNames.QueueUpdate, OnQueueUpdate);
        listen(SocketEventNames.QueueReady, OnQueueReady);
        listenWithAck(SocketEventNames.QueueConfirm, OnQueueConfirm);
        listen(SocketEventNames.QueueMachinesAssigned, OnQueueMachinesAssigned);
        listen(SocketEventNames.QueueMachinesWaiting, OnQueueMachinesWaiting);
        listen(SocketEventNames.QueueAborted, OnQueueAborted);
        listen(SocketEventNames.GatewayException, OnGatewayException);
        listen(SocketEventNames.BusinessException, OnBusinessException);
        listenWithAck(SocketEventNames.MatchConfirmReady, OnMatchConfirmReady);
        listen(SocketEventNames.MatchStarted, OnMatchStarted);
        listen(SocketEventNames.MatchUpdate, OnMatchUpdate);
        listen(SocketEventNames.MatchTimesUp, OnMatchTimesUp);
        listen(SocketEventNames.MatchEnded, OnMatchEnded);
        listen(SocketEventNames.MatchBoosterApplied, OnMatchBoosterApplied);
        listen(SocketEventNames.MatchMachineUnavailable, OnMachineUnavailable);
    }

    // What cannot be read fails here and is logged by the socket; the other news go on.
    static T? Read<T>(string? payload) => Json.Read<T>(payload);

    void OnRoundEnd(string? payload) => events.RoundEnd(new(Read<RoundEndDto>(payload)));

    void OnQueueUpdate(string? payload) => events.QueueUpdate(new(Read<QueueStateDto>(payload)));

    void OnQueueReady(string? payload) => events.QueueReady(new(Read<QueueStateDto>(payload)));

    void OnQueueConfirm(string? payload, Func<Task> acknowledge)
    {
        // Answered at once and not awaited, so the listeners need not care about it.
        // OnMatchConfirmReady leaves the answer to them instead.
        acknowledge().Forget();
        events.QueueConfirm();
    }

    void OnQueueMachinesAssigned(string? payload) => events.QueueMachinesAssigned(new(Read<QueueMachinesAssignedDto>(payload)));

    void OnQueueMachinesWaiting(string? payload)
    {
        Debug.Log("[MatchSocket]: queue:machines:waiting — waiting for machine assignment");
        events.QueueMachinesWaiting(new(Read<QueueMachinesWaitingDto>(payload)));
    }

    void OnQueueAborted(string? payload)
    {
        var end = new QueueAbortedModel(Read<QueueAbortedDto>(payload));
        Debug.LogWarning("[MatchSocket]: queue:aborted — " + end.Reason);
        events.QueueAborted(end);
    }

    void OnGatewayException(string? payload)
    {
        var failure = new GatewayExceptionModel(Read<GatewayExceptionDto>(payload));
        Debug.LogError($"[MatchSocket]: gateway:exception with {failure.Errors.Count} errors");
        events.GatewayException(failure);
    }

    /// <summary>
    /// Uses the same record as the gateway exception but raises another event. The warning is left
    /// out only when the grabs error stands alone; together with a second error it is logged. The
    /// event is raised in both cases.
    /// </summary>
    void OnBusinessException(string? payload)
    {
        var failure = new GatewayExceptionModel(Read<GatewayExceptionDto>(payload));
        // After the last grab it comes as a matter of course.
        if (failure.Errors is not [{ Code: (int)ApplicationErrorType.MatchGrabsRemainingNotAvailable }])
            Debug.LogWarning($"[MatchSocket]: business:exception with {failure.Errors.Count} errors");
        events.BusinessException(failure);
    }

    /// <summary>
    /// Dropped only when both queues are known and differ: own "a" and asked "b" returns without an
    /// acknowledgement. With no QueueId here, or none in the payload, the request goes through.
    /// </summary>
    void OnMatchConfirmReady(string? payload, Func<Task> acknowledge)
    {
        // The same player may be getting into another match on another device.
        if (QueueId is { } own && Read<MatchConfirmReadyDto>(payload)?.QueueId is { } asked && asked != own)
            return;
        Debug.Log("[MatchSocket]: match:confirm:ready received");
        // Nothing has been answered yet; the server hears back when a listener calls the function.
        events.MatchConfirmReady(acknowledge);
    }

    void OnMatchStarted(string? payload) => events.MatchStarted(new(Read<LobbyMetaDataDto>(payload)));

    void OnMatchUpdate(string? payload) => events.MatchUpdate(new(Read<LobbyMetaDataDto>(payload)));

    void OnMatchTimesUp(string? payload) => events.MatchTimesUp(new(Read<MatchTimesUpDto>(payload)));

    void OnMatchEnded(string? payload) => events.MatchEnded(new(Read<MatchEndedDto>(payload)));

    void OnMatchBoosterApplied(string? payload) => events.BoosterApplied(new(Read<BoosterAppliedDto>(payload)));

    void OnMachineUnavailable(string? payload)
    {
        Debug.LogWarning("[MatchSocket]: match:machine:unavailable received");
        events.MatchMachineUnavailable();
    }

    void OnSharedDisconnected() => TellOfLoss().Forget();

    async Task TellOfLoss()
    {
        // If the connection is back after 0.4 seconds, OnSharedConnected stops this wait, and
        // listeners get Reconnected with no Disconnected before it.
        await Wait.RealSeconds(LongestHiccupSeconds, loss.Start());
        events.Disconnected();
    }

    void OnSharedConnected()
    {
        // First of all, so that no late Disconnected can follow the Reconnected below.
        loss.Stop();
        if (hasBeenConnected)
            events.Reconnected();
        // Set after the check, which keeps the first connection silent and lets the later ones
        // through.
        hasBeenConnected = true;
    }
}
