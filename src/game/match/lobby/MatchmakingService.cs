namespace Game.Match;

/// <summary>Queue and match as the screens ask for them, and the news about both.</summary>
public interface IMatchmakingService : IDisposable
{
    ISocketIoEvents Events { get; }

    /// <summary>Tells the server that the player has seen his prize and wants to see his machine.</summary>
    Task AckMatchConfirmReady();

    /// <summary>A failure to connect is told as a failed connection.</summary>
    Task JoinQueue(string queueId);

    /// <summary>Listens to the match that the player is in already.</summary>
    Task RejoinMatch();

    /// <summary>Gives the place back, without a connection as soon as there is one.</summary>
    Task LeaveQueue(string queueId);

    /// <summary>Gives the match up, without a connection as soon as there is one.</summary>
    Task LeaveMatch();

    /// <summary>The server does not know yet that the player has left.</summary>
    bool IsLeaving { get; }

    /// <summary>Nobody has said yet which match the player is in, and the app has to know.</summary>
    bool IsInDoubt { get; set; }

    /// <summary>Makes the server say which match the player is in, if any.</summary>
    void AskForMatchState();

    /// <summary>Asks the server; without an answer the player is in none.</summary>
    Task<bool> IsInMatch(CancellationToken token);

    void StartSession();

    void EndSession();
}

public sealed class MatchmakingService(ISocketService socketService, IPlayerSocketService playerSocket, CancellationToken ended) : IMatchmakingService, IOnStart
{
    static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(5);

    readonly SocketIoEvents events = new();
    Func<Task>? matchConfirmReadyAck;
    bool isPlayerReady;
    readonly Latest queueLeave = new(), matchLeave = new();

    public ISocketIoEvents Events => events;

    // What the last player still had to say would end a match of the next one.
    public void Start() => Mediator.Subscribe<UserLoggedIn>(_ => StopLeaving(), ended);

    public async Task AckMatchConfirmReady()
    {
        // Where no answer gets through, the server asks again after the connection is back.
        isPlayerReady = true;
        if (matchConfirmReadyAck is not { } acknowledge)
            return;
        matchConfirmReadyAck = null;
        await Answer(acknowledge);
    }

    public async Task JoinQueue(string queueId)
    {
        var channel = socketService.GetOrCreateShared(events);
        channel.QueueId = queueId;
        var isConnected = await channel.ConnectSocket();
        // Who has left the lobby meanwhile neither joins nor hears of the failure, least of all in his next lobby.
        if (channel.IsDisposing)
            return;
        if (isConnected)
            await channel.EmitWithAck<MachineOkResponseDto>(SocketEventNames.QueueJoin, new QueuePayloadDto(queueId));
        else
            events.ConnectionFailed(LocalizationService.Get(LocKeys.Network.ConnectionTimedOut));
    }

    public Task RejoinMatch() => socketService.GetOrCreateShared(events).ConnectSocket();

    public async Task LeaveQueue(string queueId)
    {
        // With a new connection the server takes the player back into his queue, and says so before it hears of his leaving.
        var leaving = queueLeave.Start();
        MachineOkResponseDto? answer;
        while ((answer = await playerSocket.EmitWithAck<MachineOkResponseDto>(SocketEventNames.QueueLeave, new QueuePayloadDto(queueId))) is null)
            await playerSocket.WaitForConnection(leaving);

        if (leaving.IsCancellationRequested)
            return;
        queueLeave.Stop();
        // Too late: the entry was paid while the word was on its way, so there is a match to go to.
        if (answer.HasError)
            AskForMatchState();
    }

    public async Task LeaveMatch()
    {
        // Whatever the server may say of it later.
        IsInDoubt = false;
        var leaving = matchLeave.Start();
        while (await playerSocket.EmitWithAck<MachineOkResponseDto>(SocketEventNames.MatchLeave, new { }) is null)
            await playerSocket.WaitForConnection(leaving);
        if (!leaving.IsCancellationRequested)
            matchLeave.Stop();
    }

    public bool IsLeaving => queueLeave.IsRunning || matchLeave.IsRunning;

    public bool IsInDoubt { get; set; }

    public void AskForMatchState()
    {
        IsInDoubt = true;
        playerSocket.Reconnect();
    }

    public async Task<bool> IsInMatch(CancellationToken token)
    {
        var state = new TaskCompletionSource<bool>();
        using var listening = new CancellationTokenSource();
        Mediator.Subscribe<MatchStateReceived>(news => state.TrySetResult(news.Match is { Valid: true }), listening.Token);
        AskForMatchState();
        try
        {
            return await state.Task.WaitAsync(LongestAnswer, Clock.Real, token);
        }
        catch (TimeoutException)
        {
            return false;
        }
        finally
        {
            listening.Cancel();
        }
    }

    public void StartSession()
    {
        StopListening();
        StopLeaving();
        matchConfirmReadyAck = null;
        isPlayerReady = false;
        events.OnMatchConfirmReady += HoldMatchConfirmReady;
        events.OnGatewayException += FailConnection;
    }

    public void EndSession()
    {
        StopListening();
        socketService.DisposeShared();
    }

    public void Dispose()
    {
        EndSession();
        StopLeaving();
    }

    void StopLeaving()
    {
        queueLeave.Stop();
        matchLeave.Stop();
    }

    void StopListening()
    {
        events.OnMatchConfirmReady -= HoldMatchConfirmReady;
        events.OnGatewayException -= FailConnection;
    }

    void HoldMatchConfirmReady(Func<Task> acknowledge)
    {
        if (isPlayerReady)
            Answer(acknowledge).Forget();
        else
            matchConfirmReadyAck = acknowledge;
    }

    static async Task Answer(Func<Task> acknowledge)
    {
        try
        {
            await acknowledge();
        }
        catch (Exception failure)
        {
            Debug.LogWarning("[Matchmaking] match:confirm:ready not answered: " + failure.Message);
        }
    }

    void FailConnection(GatewayExceptionModel failure) => events.ConnectionFailed(failure.FirstMessage);
}
