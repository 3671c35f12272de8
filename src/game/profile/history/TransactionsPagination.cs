/*
 * Fetches one page of transactions at a time for the base handler and hands back the items with
 * the server's total.
 */
namespace Game.Profile;

/// <summary>What the player has paid in and taken out, the newest first.</summary>
public sealed class TransactionsPagination(IEndpointResource resource, int pageSize, int pagesAtStart) : APaginationHandler<PlayerTransactionModel>(pageSize, pagesAtStart)
{
    protected override async Task<(IReadOnlyList<PlayerTransactionModel> Items, int Total)?> RequestData(int page, int limit, CancellationToken token)
    {
        var answer = await ShortWait.For(patience => resource.GetTransactionsHistory(page, limit, patience), token);
        // Success without data counts as a failure too, so both are checked before the tuple is
        // made; otherwise null goes back.
        if (answer is { Success: true, Data: { } history })
            return (history.Transactions, history.TotalCount);
        Debug.LogError($"[TransactionsPagination] page {page} failed: {answer.ErrorMessage}");
        return null;
    }
}
