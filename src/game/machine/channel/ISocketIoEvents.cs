namespace Game.Sockets;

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

    /// <summary>The connection is gone for now; it comes back by itself.</summary>
    event Action OnDisconnected;

    event Action OnReconnected;
    event Action OnMatchMachineUnavailable;
}
