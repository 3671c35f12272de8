/*
 * Gives events about deposits, withdrawals and the identity check their names and keys. Each
 * method reports one step that the caller has seen; no order between the steps is enforced.
 * Dispatch in the base class adds the time and sends or schedules.
 */
namespace Game.Analytics;

/// <summary>Deposits, withdrawals and the identity check.</summary>
public sealed class DepositAnalyticsHandler(IAnalyticsService analyticsService) : AnalyticsHandlerBase(analyticsService)
{
    /// <summary>
    /// The amount travels only with this event; completion and failure below carry none.
    /// </summary>
    public Task DepositInitiatedAsync(decimal amount, string? method, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_DEPOSIT_INITIATED", mode, ("amount", amount), ("method", method));

    public Task DepositCompletedAsync(string? status, string? method, string? userTier, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_DEPOSIT_COMPLETED", mode, ("status", status), ("method", method), ("user_tier", userTier));

    public Task DepositFailedAsync(string? reason, string? paymentGateway, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_DEPOSIT_FAILED", mode, ("reason", reason), ("payment_gateway", paymentGateway));

    /// <summary>
    /// Nothing here checks that the deposit is the first: the caller must know.
    /// </summary>
    public Task FirstDepositAsync(string? source, AnalyticsPublishMode mode = default) => Dispatch("EVENT_FIRST_DEPOSIT", mode, ("source", source));

    public Task WithdrawalRequestedAsync(decimal amount, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WITHDRAWAL_REQUESTED", mode, ("amount", amount));

    /// <summary>
    /// The time is text and goes out unchanged, so its unit and format are up to the caller.
    /// </summary>
    public Task WithdrawalApprovedAsync(string? timeToApprove, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WITHDRAWAL_APPROVED", mode, ("time_to_approve", timeToApprove));

    public Task WithdrawalDeniedAsync(string? reason, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_WITHDRAWAL_DENIED", mode, ("reason", reason));

    public Task KycStartedAsync(string? method, AnalyticsPublishMode mode = default) => Dispatch("EVENT_KYC_STARTED", mode, ("method", method));

    /// <summary>
    /// Names the provider, while the start event names the method.
    /// </summary>
    public Task KycCompletedAsync(string? duration, string? provider, AnalyticsPublishMode mode = default) =>
        Dispatch("EVENT_KYC_COMPLETED", mode, ("duration", duration), ("provider", provider));

    public Task KycFailedAsync(string? reason, AnalyticsPublishMode mode = default) => Dispatch("EVENT_KYC_FAILED", mode, ("reason", reason));
}
