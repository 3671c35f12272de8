namespace Game.Match;

/// <summary>What happens in the queue and the match that the player is in.</summary>
public interface ISocketIoEvents
{
    event Action<RoundEndModel> OnRoundEnd;

    /// <summary>A message for the player that changes nothing else.</summary>
    event Action<string> OnShowErrorMessage;

    /// <summary>The match cannot go on.</summary>
    event Action<GatewayExceptionModel> OnGatewayException;

    event Action<GatewayExceptionModel> OnBusinessException;
    event Action<QueueStateModel> OnQueueUpdate;

    /// <summary>The lobby is full and the entry is paid.</summary>
    event Action<QueueStateModel> OnQueueReady;

    event Action OnQueueConfirm;
    event Action<QueueMachinesAssignedModel> OnQueueMachinesAssigned;
    event Action<QueueMachinesWaitingModel> OnQueueMachinesWaiting;
    event Action<QueueAbortedModel> OnQueueAborted;

    /// <summary>The server waits for the answer, which the argument sends.</summary>
    event Action<Func<Task>> OnMatchConfirmReady;

    event Action<LobbyMetaDataModel> OnMatchStarted;
    event Action<LobbyMetaDataModel> OnMatchUpdate;
    event Action<MatchTimesUpModel> OnMatchTimesUp;
    event Action<MatchEndedModel> OnMatchEnded;
    event Action<BoosterAppliedModel> OnBoosterApplied;

    /// <summary>With the message for the player.</summary>
    event Action<string> OnConnectionFailed;

    /// <summary>The connection has been gone for a second; it comes back by itself.</summary>
    event Action OnDisconnected;

    /// <summary>Another connection, whether or not anybody has missed the one before.</summary>
    event Action OnReconnected;
    event Action OnMatchMachineUnavailable;
}

/// <summary>Passes the news of a match on to whoever wants to hear them.</summary>
public sealed class SocketIoEvents : ISocketIoEvents
{
    public event Action<RoundEndModel>? OnRoundEnd;
    public event Action<string>? OnShowErrorMessage;
    public event Action<GatewayExceptionModel>? OnGatewayException;
    public event Action<GatewayExceptionModel>? OnBusinessException;
    public event Action<QueueStateModel>? OnQueueUpdate;
    public event Action<QueueStateModel>? OnQueueReady;
    public event Action? OnQueueConfirm;
    public event Action<QueueMachinesAssignedModel>? OnQueueMachinesAssigned;
    public event Action<QueueMachinesWaitingModel>? OnQueueMachinesWaiting;
    public event Action<QueueAbortedModel>? OnQueueAborted;
    public event Action<Func<Task>>? OnMatchConfirmReady;
    public event Action<LobbyMetaDataModel>? OnMatchStarted;
    public event Action<LobbyMetaDataModel>? OnMatchUpdate;
    public event Action<MatchTimesUpModel>? OnMatchTimesUp;
    public event Action<MatchEndedModel>? OnMatchEnded;
    public event Action<BoosterAppliedModel>? OnBoosterApplied;
    public event Action<string>? OnConnectionFailed;
    public event Action? OnDisconnected;
    public event Action? OnReconnected;
    public event Action? OnMatchMachineUnavailable;

    public void RoundEnd(RoundEndModel round) => OnRoundEnd?.Invoke(round);

    public void ShowErrorMessage(string message) => OnShowErrorMessage?.Invoke(message);

    public void GatewayException(GatewayExceptionModel failure) => OnGatewayException?.Invoke(failure);

    public void BusinessException(GatewayExceptionModel failure) => OnBusinessException?.Invoke(failure);

    public void QueueUpdate(QueueStateModel queue) => OnQueueUpdate?.Invoke(queue);

    public void QueueReady(QueueStateModel queue) => OnQueueReady?.Invoke(queue);

    public void QueueConfirm() => OnQueueConfirm?.Invoke();

    public void QueueMachinesAssigned(QueueMachinesAssignedModel machine) => OnQueueMachinesAssigned?.Invoke(machine);

    public void QueueMachinesWaiting(QueueMachinesWaitingModel waiting) => OnQueueMachinesWaiting?.Invoke(waiting);

    public void QueueAborted(QueueAbortedModel end) => OnQueueAborted?.Invoke(end);

    public void MatchConfirmReady(Func<Task> acknowledge) => OnMatchConfirmReady?.Invoke(acknowledge);

    public void MatchStarted(LobbyMetaDataModel match) => OnMatchStarted?.Invoke(match);

    public void MatchUpdate(LobbyMetaDataModel match) => OnMatchUpdate?.Invoke(match);

    public void MatchTimesUp(MatchTimesUpModel match) => OnMatchTimesUp?.Invoke(match);

    public void MatchEnded(MatchEndedModel match) => OnMatchEnded?.Invoke(match);

    public void BoosterApplied(BoosterAppliedModel booster) => OnBoosterApplied?.Invoke(booster);

    public void ConnectionFailed(string message) => OnConnectionFailed?.Invoke(message);

    public void Disconnected() => OnDisconnected?.Invoke();

    public void Reconnected() => OnReconnected?.Invoke();

    public void MatchMachineUnavailable() => OnMatchMachineUnavailable?.Invoke();
}
