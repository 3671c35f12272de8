namespace Game.Match;

/// <summary>Brings a player back into the match that he was in when the app ended.</summary>
public interface ISessionRejoinService
{
    /// <summary>A match waits to be gone on with.</summary>
    bool HasActiveMatch { get; }

    /// <summary>Ends when the back end has said where the player stands, or after a few seconds without a word.</summary>
    Task WaitForInitialMatchStateAsync(CancellationToken token = default);

    /// <summary>Hands the waiting match over, once.</summary>
    ActiveMatchModel? ConsumeActiveMatch();
}

public sealed class SessionRejoinService(IPlayerSocketService playerSocket, IMatchmakingService matchmaking) : ISessionRejoinService, IOnStart, IDisposable
{
    static readonly TimeSpan InitialStateTimeout = TimeSpan.FromSeconds(5);

    ActiveMatchModel? cached;

    // There while the sign-in waits for the first word.
    TaskCompletionSource? initialState;

    public bool HasActiveMatch => cached is not null;

    public void Start() => playerSocket.On(SocketEventNames.MatchState, HandleMatchState);

    public void Dispose() => playerSocket.Off(SocketEventNames.MatchState, HandleMatchState);

    public async Task WaitForInitialMatchStateAsync(CancellationToken token)
    {
        cached = null;
        // However late the first word comes, it counts.
        matchmaking.IsInDoubt = true;
        var waiting = initialState = new TaskCompletionSource();
        try
        {
            await waiting.Task.WaitAsync(InitialStateTimeout, Clock.Real, token);
        }
        catch (Exception end) when (end is TimeoutException or OperationCanceledException)
        {
            Debug.LogWarning("[SessionRejoin] initial match:state not received before timeout; continuing without an active match");
        }
        finally
        {
            initialState = null;
        }
    }

    public ActiveMatchModel? ConsumeActiveMatch()
    {
        var match = cached;
        cached = null;
        return match;
    }

    void HandleMatchState(string? payload)
    {
        if (Json.Read<ActiveMatchResponseDto>(payload) is not { } state)
        {
            Debug.LogWarning("[MatchState] received empty payload");
            return;
        }

        var isRunning = ActiveMatchStatusMapper.Map(state.Status) == ActiveMatchStatus.ReconnectRequired;
        var match = isRunning ? new ActiveMatchModel(state) : null;
        if (initialState is not { } waiting)
        {
            Mediator.Raise(new MatchStateReceived(isRunning, match));
            return;
        }

        initialState = null;
        matchmaking.IsInDoubt = false;
        // Of a match that nobody can go back to, the sign-in need not know.
        cached = match is { Valid: true } ? match : null;
        waiting.TrySetResult();
    }
}
