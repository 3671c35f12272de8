/*
 * Sends the signed-in player's requests over one authorised REST service and wraps each answer in
 * a model. The methods share one path: build the query or payload, await restDefault, then pair
 * the raw response with a model made from its Data. Success is not checked in between, so the
 * model constructors run after a failed response too, and callers have to look at the response
 * before they rely on the model.
 */
using System.Globalization;

namespace Game.Backend;

/// <summary>What the signed-in player asks for from several parts of the app.</summary>
public interface IEndpointResource
{
    Task<Response<MatchHistoryModel>> GetMatchHistory(int page, int limit, CancellationToken token = default);

    Task<Response<TransactionHistoryModel>> GetTransactionsHistory(int page, int limit, CancellationToken token = default);

    /// <param name="filter">The currency whose games are wanted, when <paramref name="includeFilter"/> says so.</param>
    Task<Response<GamesModel>> GetAvailableGames(string filter, bool includeFilter, CancellationToken token = default);

    Task<Response<EnterGameModel>> RequestToEnterGame(GameModel game, CancellationToken token = default);

    Task<Response<SupportTicketModel>> CreateSupportTicket(SupportTicketRequestDto payload, CancellationToken token = default);
}

public sealed class EndpointResource(IRestServiceBuilder builder) : IEndpointResource
{
    readonly IJentriRestService restDefault = builder.AuthorisedRestService(delayed: true);

    public async Task<Response<MatchHistoryModel>> GetMatchHistory(int page, int limit, CancellationToken token)
    {
        var response = await restDefault.Get<PageResponseDto<MatchHistoryDto>>("/api/games/history", query: Page(page, limit), token: token);
        return new(response, new MatchHistoryModel(response.Data));
    }

    public async Task<Response<TransactionHistoryModel>> GetTransactionsHistory(int page, int limit, CancellationToken token)
    {
        var response = await restDefault.Get<PageResponseDto<PlayerTransactionDto>>("/api/profile/transactions", query: Page(page, limit), token: token);
        return new(response, new TransactionHistoryModel(response.Data));
    }

    public async Task<Response<GamesModel>> GetAvailableGames(string filter, bool includeFilter, CancellationToken token)
    {
        var query = includeFilter ? new Dictionary<string, string?> { ["currencyType"] = filter.ToLowerInvariant() } : null;
        var response = await restDefault.Get<GamesDto>("/api/games", query: query, token: token);
        return new(response, new GamesModel(response.Data));
    }

    public async Task<Response<EnterGameModel>> RequestToEnterGame(GameModel game, CancellationToken token)
    {
        // Only gems have a route of their own; any other currency code, an unknown one too, enters
        // as cash.
        var path = game.CurrencyCode == ItemCodes.Gems ? "/api/games/gem-entries" : "/api/games/cash-entries";
        var request = new EnterGameRequestDto { GameConfigId = game.GameConfigId, Stake = game.Stake, UpdatedAt = game.UpdatedAt };
        var response = await restDefault.Post<EnterGameResponseDto>(path, request, token: token);
        return new(response, new EnterGameModel(response.Data));
    }

    public async Task<Response<SupportTicketModel>> CreateSupportTicket(SupportTicketRequestDto payload, CancellationToken token)
    {
        // RestMessageUtils.PersonalPaths lists this path to keep the text of tickets out of the
        // log; the two must change together.
        var response = await restDefault.Post<SupportTicketResponseDto>("/api/customer-support/ticket", payload, token: token);
        return new(response, new SupportTicketModel(response.Data));
    }

    /// <summary>
    /// Numbers go out as invariant text, 2 and 50 as "2" and "50". Neither is checked here, and
    /// pages count from 1.
    /// </summary>
    static Dictionary<string, string?> Page(int page, int limit) => new()
    {
        ["page"] = page.ToString(CultureInfo.InvariantCulture),
        ["limit"] = limit.ToString(CultureInfo.InvariantCulture),
    };
}
