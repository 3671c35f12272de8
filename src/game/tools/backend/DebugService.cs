/*
 * Passes each change to the debug resource and, once it has succeeded, loads the player's data
 * again and tells the app. All the public methods go through RefreshAfter, which returns the back
 * end's answer unchanged so that the caller can still show its errors.
 */
namespace Game.Tools;

public interface IDebugService
{
    /// <param name="amount">In hundredths.</param>
    Task<Response<DebugAddFundsResponseDto>> AddFunds(int amount, string fundCode);

    Task<Response<DebugAddFundsResponseDto>> SpendFunds(int amount, string fundCode);

    Task<Response<DebugAddExpResponseDto>> AddExp(int amount);

    Task<Response<InventoryChangedResponseDto>> AcquireInventory(string code, int quantity);

    Task<Response<InventoryChangedResponseDto>> ConsumeInventory(string code, int quantity);
}

/// <summary>Changes what the player has, and lets the whole app see it.</summary>
public sealed class DebugService(IDebugResource debugResource, IPlayerManager playerManager) : IDebugService
{
    public Task<Response<DebugAddFundsResponseDto>> AddFunds(int amount, string fundCode) => RefreshAfter(debugResource.AddFunds(amount, fundCode));

    public Task<Response<DebugAddFundsResponseDto>> SpendFunds(int amount, string fundCode) => RefreshAfter(debugResource.SpendFunds(amount, fundCode));

    public Task<Response<DebugAddExpResponseDto>> AddExp(int amount) => RefreshAfter(debugResource.AddExp(amount));

    public Task<Response<InventoryChangedResponseDto>> AcquireInventory(string code, int quantity) => RefreshAfter(debugResource.AcquireInventory(code, quantity));

    public Task<Response<InventoryChangedResponseDto>> ConsumeInventory(string code, int quantity) => RefreshAfter(debugResource.ConsumeInventory(code, quantity));

    /// <summary>
    /// The request is already under way when its task arrives here; this only waits for it. A
    /// refused change returns at once, with no reload and no message.
    /// </summary>
    async Task<Response<T>> RefreshAfter<T>(Task<Response<T>> change)
    {
        var response = await change;
        if (!response.Success)
            return response;
        await playerManager.SetPlayerData();
        // Raised after the reload has finished, so that listeners find the new data. It follows
        // funds and experience too, not just inventory.
        Mediator.Raise(new InventoryUpdated());
        return response;
    }
}
