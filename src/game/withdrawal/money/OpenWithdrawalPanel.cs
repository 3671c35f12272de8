namespace Game.Withdrawals;

public enum WithdrawalViewState
{
    /// <summary>Asks for an amount.</summary>
    Withdrawal = 1,

    /// <summary>The money is on its way.</summary>
    Pending = 2,

    /// <summary>It is back on the balance.</summary>
    Failed = 3,
}

/// <summary>Asks for an amount to take out, or tells how a withdrawal stands; a panel that is open already turns to that page.</summary>
/// <param name="FailedKey">The text that says why it is back.</param>
public readonly record struct OpenWithdrawalPanel(PushMode PushMode, WithdrawalViewState State, string FailedKey = LocKeys.Withdraw.FailedInfo) : IScreenSort;
