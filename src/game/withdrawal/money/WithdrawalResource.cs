/*
 * Carries withdrawals to and from the back end. WithdrawalResource turns each reply into a model
 * or a status and hands the response on with it, so callers can tell success from refusal.
 * WithdrawalFlowService asks for limits and withdrawals through the interface, while
 * WithdrawalPgwResource passes the gateway's questions about status and cancelling to the same
 * place.
 */
namespace Game.Withdrawals;

/// <summary>
/// In cents: "20.50" in the panel is sent as 2050.
/// </summary>
public sealed record WithdrawalRequestDto(int Amount);

/// <summary>The player's cash on its way out.</summary>
public interface IWithdrawalResource
{
    /// <summary>
    /// The default token holds only for calls through this interface; the class itself has none.
    /// </summary>
    Task<Response<WithdrawalLimitsModel>> GetLimits(CancellationToken token = default);

    /// <param name="amount">In cents.</param>
    Task<Response<WithdrawalModel>> CreateWithdrawal(int amount, CancellationToken token = default);

    /// <summary>The one that is not over yet; a model without an id when there is none.</summary>
    Task<Response<WithdrawalModel>> GetActiveWithdrawal(CancellationToken token = default);

    Task<Response<OrderStatus>> GetWithdrawalStatus(string withdrawalId, CancellationToken token = default);

    Task<Response> CancelWithdrawal(string withdrawalId, CancellationToken token = default);
}

/// <summary>
/// The refusals listed for BusinessRetry are ten consecutive ApplicationErrorType values from
/// WithdrawalAlreadyPending on, and KycPrerequisitesNotCompleted. Renumbering that enum changes the
/// list without a word from the compiler.
/// </summary>
public sealed class WithdrawalResource(IRestServiceBuilder builder) : IWithdrawalResource
{
    // What the back end refuses for a reason is not asked again.
    readonly IJentriRestService rest = builder.AuthorisedRestService()
        .Maintenance()
        .UnauthorisedRetry(3)
        .BusinessRetry([.. Enumerable.Range((int)ApplicationErrorType.WithdrawalAlreadyPending, 10), (int)ApplicationErrorType.KycPrerequisitesNotCompleted])
        .DelayedRetry(3)
        .Build();

    public async Task<Response<WithdrawalLimitsModel>> GetLimits(CancellationToken token)
    {
        var response = await rest.Get<WithdrawalLimitsDto>("/api/withdrawals/limits", token: token);
        // Without data this is still a model, only not a configured one, so FetchLimits looks at
        // Success before it keeps it.
        return new(response, new WithdrawalLimitsModel(response.Data));
    }

    public async Task<Response<WithdrawalModel>> CreateWithdrawal(int amount, CancellationToken token)
    {
        var response = await rest.Post<WithdrawalResponseDto>("/api/withdrawals", new WithdrawalRequestDto(amount), token: token);
        return new(response, new WithdrawalModel(response.Data));
    }

    public async Task<Response<WithdrawalModel>> GetActiveWithdrawal(CancellationToken token)
    {
        var response = await rest.Get<ActiveWithdrawalDto>("/api/withdrawals/active", token: token);
        // An empty reply and a reply without a withdrawal both become a model whose id is null.
        // Callers ask IsUnderWay, not whether there is a model.
        return new(response, new WithdrawalModel(response.Data?.Withdrawal));
    }

    public async Task<Response<OrderStatus>> GetWithdrawalStatus(string withdrawalId, CancellationToken token)
    {
        var response = await rest.Get<StatusResponseDto>($"/api/withdrawals/{withdrawalId}/status", token: token);
        return new(response, OrderStatusExtensions.FromString(response.Data?.Status));
    }

    /// <summary>
    /// The status in the reply is dropped; the caller learns only how the request went.
    /// </summary>
    public async Task<Response> CancelWithdrawal(string withdrawalId, CancellationToken token) =>
        await rest.Post<StatusResponseDto>($"/api/withdrawals/{withdrawalId}/cancel", token: token);
}

/// <summary>Withdrawals on the payment gateway's page.</summary>
public sealed class WithdrawalPgwResource(IWithdrawalResource withdrawals) : IPgwTransactionResource
{
    public Task<Response<OrderStatus>> GetStatus(string id, CancellationToken token) => withdrawals.GetWithdrawalStatus(id, token);

    public Task<Response> Cancel(string id, CancellationToken token) => withdrawals.CancelWithdrawal(id, token);
}
