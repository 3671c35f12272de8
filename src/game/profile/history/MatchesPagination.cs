/*
 * Fetches one page of past matches for APaginationHandler, which decides on page and limit and
 * keeps the rows.
 */
namespace Game.Profile;

/// <summary>The matches that the player has played, the newest first.</summary>
public sealed class MatchesPagination(IEndpointResource resource, int pageSize, int pagesAtStart) : APaginationHandler<PlayerMatchModel>(pageSize, pagesAtStart)
{
    protected override async Task<(IReadOnlyList<PlayerMatchModel> Items, int Total)?> RequestData(int page, int limit, CancellationToken token)
    {
        var answer = await ShortWait.For(patience => resource.GetMatchHistory(page, limit, patience), token);
        // The total counts the whole list on the server, and the base class compares it with the
        // rows it holds.
        if (answer is { Success: true, Data: { } history })
            return (history.Matches, history.TotalCount);
        Debug.LogError($"[MatchesPagination] page {page} failed: {answer.ErrorMessage}");
        // Null makes the base class set HasFailed and keep its rows and page number.
        return null;
    }
}
