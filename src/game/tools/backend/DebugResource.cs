/*
 * Turns each tester action into one POST to a test path of the back end and returns the answer as
 * it comes, without refreshing anything in the app. DebugResource adds the signed-in player's id
 * to every payload, so callers give only amounts, codes and quantities. DebugService calls it and
 * does the refresh afterwards.
 */
namespace Game.Tools;

/// <summary>
/// Serves both adding and spending. Amount is a whole number of hundredths, so 1250 means 12.50.
/// </summary>
public sealed record DebugAddFundsPayloadDto(string? PlayerId, int Amount, string Code);

public sealed record DebugAddFundsResponseDto(string? LedgerEntryId, string? Amount, string? PlayerId, string? Code);

public sealed record DebugAddExpPayloadDto(string? PlayerId, int Amount);

public sealed record DebugAddExpResponseDto(int CurrentXp);

public sealed record DebugInventoryPayloadDto(string? PlayerId, string Code, int Quantity);

[AllRequired]
public sealed record InventoryChangedResponseDto(string PlayerId, string Code, int Quantity);

/// <summary>The calls with which testers change the signed-in player's wallet, experience and things.</summary>
public interface IDebugResource
{
    /// <param name="amount">In hundredths.</param>
    Task<Response<DebugAddFundsResponseDto>> AddFunds(int amount, string fundCode);

    Task<Response<DebugAddExpResponseDto>> AddExp(int amount);

    Task<Response<DebugAddFundsResponseDto>> SpendFunds(int amount, string fundCode);

    Task<Response<InventoryChangedResponseDto>> AcquireInventory(string code, int quantity);

    Task<Response<InventoryChangedResponseDto>> ConsumeInventory(string code, int quantity);
}

/// <summary>
/// The player's id is read from the model at each call, not kept from construction, and goes out as
/// null when the model has none.
/// </summary>
public sealed class DebugResource(IRestServiceBuilder builder, IPlayerModel player) : IDebugResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: false);

    public Task<Response<DebugAddFundsResponseDto>> AddFunds(int amount, string fundCode) =>
        rest.Post<DebugAddFundsResponseDto>("/api/test/add-funds", new DebugAddFundsPayloadDto(player.PlayerId, amount, fundCode));

    public Task<Response<DebugAddExpResponseDto>> AddExp(int amount) =>
        rest.Post<DebugAddExpResponseDto>("/api/test/add-experience", new DebugAddExpPayloadDto(player.PlayerId, amount));

    /// <summary>
    /// The amount goes out as given, with no change of sign; only the path makes this a spend
    /// instead of a gift.
    /// </summary>
    public Task<Response<DebugAddFundsResponseDto>> SpendFunds(int amount, string fundCode) =>
        rest.Post<DebugAddFundsResponseDto>("/api/test/spend-ledger", new DebugAddFundsPayloadDto(player.PlayerId, amount, fundCode));

    public Task<Response<InventoryChangedResponseDto>> AcquireInventory(string code, int quantity) =>
        rest.Post<InventoryChangedResponseDto>("/api/test/acquire-inventory", new DebugInventoryPayloadDto(player.PlayerId, code, quantity));

    /// <summary>
    /// Same payload as AcquireInventory: the quantity to take away is passed as it is, and the path
    /// sets the direction.
    /// </summary>
    public Task<Response<InventoryChangedResponseDto>> ConsumeInventory(string code, int quantity) =>
        rest.Post<InventoryChangedResponseDto>("/api/test/consume-inventory", new DebugInventoryPayloadDto(player.PlayerId, code, quantity));
}
