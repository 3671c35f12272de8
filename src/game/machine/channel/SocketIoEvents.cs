/*
 * Turns method calls into events, so that the code which receives the news need not know who
 * listens. Each method raises the event that bears its name, with its argument unchanged. Nothing
 * is stored or replayed: whoever subscribes late has missed what came before. Handlers run one
 * after the other inside the call, and an exception from one reaches the caller and keeps the
 * later ones from hearing the news.
 */
namespace Game.Sockets;

/// <summary>Passes the news of a match on to whoever wants to hear them.</summary>
public sealed class SocketIoEvents : ISocketIoEvents
{
    /// <summary>
    /// Null until somebody subscribes, which is why the methods below raise their events with a
    /// null check.
    /// </summary>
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

    /// <summary>
    /// Carries the same model as GatewayException, so only the choice of method tells listeners
    /// which kind of failure it is.
    /// </summary>
    public void BusinessException(GatewayExceptionModel failure) => OnBusinessException?.Invoke(failure);

    public void QueueUpdate(QueueStateModel queue) => OnQueueUpdate?.Invoke(queue);

    public void QueueReady(QueueStateModel queue) => OnQueueReady?.Invoke(queue);

    public void QueueConfirm() => OnQueueConfirm?.Invoke();

    public void QueueMachinesAssigned(QueueMachinesAssignedModel machine) => OnQueueMachinesAssigned?.Invoke(machine);

    public void QueueMachinesWaiting(QueueMachinesWaitingModel waiting) => OnQueueMachinesWaiting?.Invoke(waiting);

    public void QueueAborted(QueueAbortedModel end) => OnQueueAborted?.Invoke(end);

    /// <summary>
    /// The function is only passed on, not called here. A listener has to call it for the answer to
    /// go out, and has to look after the task it returns; without a listener no answer is sent.
    /// </summary>
    public void MatchConfirmReady(Func<Task> acknowledge) => OnMatchConfirmReady?.Invoke(acknowledge);

    public void MatchStarted(LobbyMetaDataModel match) => OnMatchStarted?.Invoke(match);

    public void MatchUpdate(LobbyMetaDataModel match) => OnMatchUpdate?.Invoke(match);

    public void MatchTimesUp(MatchTimesUpModel match) => OnMatchTimesUp?.Invoke(match);

    public void MatchEnded(MatchEndedModel match) => OnMatchEnded?.Invoke(match);

    public void BoosterApplied(BoosterAppliedModel booster) => OnBoosterApplied?.Invoke(booster);

    public void ConnectionFailed(string message) => OnConnectionFailed?.Invoke(message);

    /// <summary>
    /// Leaves no mark here that the line is down, so a listener has to remember it until
    /// Reconnected.
    /// </summary>
    public void Disconnected() => OnDisconnected?.Invoke();

    public void Reconnected() => OnReconnected?.Invoke();

    public void MatchMachineUnavailable() => OnMatchMachineUnavailable?.Invoke();
}
