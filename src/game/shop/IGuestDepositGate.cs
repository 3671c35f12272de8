namespace Game.Shop;

/// <summary>Guests link an account before they pay.</summary>
public interface IGuestDepositGate
{
    /// <summary>True at once for a player with an account; a guest is asked to link one.</summary>
    Task<bool> EnsureCanDepositAsync(CancellationToken token);
}
