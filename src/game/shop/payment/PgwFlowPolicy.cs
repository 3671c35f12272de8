namespace Game.Shop;

/// <summary>What distinguishes deposits from withdrawals on the way through the payment gateway.</summary>
/// <param name="AlreadyFinishedCancelCode">With this the back end refuses to cancel what is over.</param>
/// <param name="UseExternalBrowser">The page opens beside the game, not inside it.</param>
/// <param name="AuthorizedIsSuccess">What can no longer be cancelled counts as done when the player leaves.</param>
/// <param name="TellsEnd">The player reads how it ended; else that is left to the caller.</param>
public readonly record struct PgwFlowPolicy(ApplicationErrorType AlreadyFinishedCancelCode, bool UseExternalBrowser, bool AuthorizedIsSuccess, bool TellsEnd)
{
    public static PgwFlowPolicy Deposit => new(ApplicationErrorType.InvalidOrderState, UseExternalBrowser: true, AuthorizedIsSuccess: false, TellsEnd: true);

    public static PgwFlowPolicy Withdrawal => new(ApplicationErrorType.WithdrawalNotCancellable, UseExternalBrowser: false, AuthorizedIsSuccess: true, TellsEnd: false);
}
