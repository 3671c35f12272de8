namespace Game.Shop;

/// <summary>Guests link an account before they pay.</summary>
public interface IGuestDepositGate
{
    /// <summary>True at once for a player with an account; a guest is asked to link one.</summary>
    Task<bool> EnsureCanDepositAsync(CancellationToken token);

    /// <summary>Asks, whoever the player is.</summary>
    Task<bool> RequestLinkAsync(CancellationToken token);
}

public sealed class GuestDepositGate(IPlayerModel player) : IGuestDepositGate
{
    public async Task<bool> EnsureCanDepositAsync(CancellationToken token) => !player.IsGuest || await RequestLinkAsync(token);

    public async Task<bool> RequestLinkAsync(CancellationToken token)
    {
        using var panel = LoadingScreen.Lift();
        var answer = new TaskCompletionSource<bool>();
        await using var leaving = token.Register(() => answer.TrySetResult(false));
        Mediator.Raise(new OpenRegisterBeforeDepositPanel(PushMode.InFront, linked => answer.TrySetResult(linked)));
        var isLinked = await answer.Task;
        Debug.Log($"[GuestDepositGate] Register before deposit closed, linked: {isLinked}");
        return isLinked;
    }
}
