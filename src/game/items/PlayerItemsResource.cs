/*
 * Reads pages of the player's items from a single endpoint. The public methods differ only in the
 * destination and group that they pass to GetItems, which sends the query, turns the answer into a
 * model and hands that to the items model before it returns. By the time a caller has its page,
 * the names on it can be looked up by code.
 */
using System.Globalization;

namespace Game.Items;

/// <summary>What the signed-in player owns. Pages are numbered from 1.</summary>
public interface IPlayerItemsResource
{
    Task<Response<PlayerItemsModel>> GetAvatars(int page, int limit, CancellationToken token = default);

    Task<Response<PlayerItemsModel>> GetBorders(int page, int limit, CancellationToken token = default);

    Task<Response<PlayerItemsModel>> GetInventory(int page, int limit, CancellationToken token = default);

    Task<Response<PlayerItemsModel>> GetBalance(int page, int limit, CancellationToken token = default);
}

/// <summary>Every page that it reads adds to the names of items.</summary>
public sealed class PlayerItemsResource(IRestServiceBuilder builder, IItemsModel itemsModel) : IPlayerItemsResource
{
    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    public Task<Response<PlayerItemsModel>> GetAvatars(int page, int limit, CancellationToken token) => GetItems(page, limit, "cosmetic", "avatar", token);

    public Task<Response<PlayerItemsModel>> GetBorders(int page, int limit, CancellationToken token) => GetItems(page, limit, "cosmetic", "border", token);

    public Task<Response<PlayerItemsModel>> GetInventory(int page, int limit, CancellationToken token) => GetItems(page, limit, "inventory", null, token);

    public Task<Response<PlayerItemsModel>> GetBalance(int page, int limit, CancellationToken token) => GetItems(page, limit, "balance", null, token);

    async Task<Response<PlayerItemsModel>> GetItems(int page, int limit, string destination, string? group, CancellationToken token)
    {
        var query = new Dictionary<string, string?>
        {
            ["page"] = page.ToString(CultureInfo.InvariantCulture),
            ["limit"] = limit.ToString(CultureInfo.InvariantCulture),
            ["order"] = "ASC",
            ["sort"] = "sortOrder",
            ["destination"] = destination,
        };
        // Avatars and borders share the destination "cosmetic" and are told apart by group alone;
        // the other queries leave the key out.
        if (group is not null)
            query["group"] = group;
        var response = await rest.Get<PageResponseDto<PlayerItemDto>>("/api/player/items", query: query, token: token);
        // Without data this gives a model with no items and a total of 0, not null, so callers
        // have to check Success to tell a failure from an empty page. Populate then adds nothing,
        // and names learned earlier stay.
        var items = new PlayerItemsModel(response.Data);
        itemsModel.Populate(items);
        return new(response, items);
    }
}
