/*
 * Talks to the back end about claimable offers: gets the list, reports one as shown and claims
 * one. The requests share BasePath and one authorised REST service, and GetOffers and MarkShown
 * turn the raw answer into the game's own types.
 */
namespace Game.Shop;

public sealed class ShownResponseDto
{
    public string? OfferedAt { get; init; }
}

public sealed class ClaimRequestDto
{
    public string? ItemId { get; init; }
}

public interface IClaimableOffersResource
{
    Task<Response<IReadOnlyList<ClaimableOffer>>> GetOffers(CancellationToken token = default);

    /// <summary>Answers since when it counts as shown.</summary>
    Task<Response<DateTimeOffset>> MarkShown(string offerId, CancellationToken token = default);

    /// <param name="itemId">Only where there are several.</param>
    Task<Response<StatusResponseDto>> Claim(string offerId, string? itemId, CancellationToken token = default);
}

public sealed class ClaimableOffersResource(IRestServiceBuilder builder) : IClaimableOffersResource
{
    const string BasePath = "/api/claimable-offers";

    static readonly Dictionary<string, string?> campaigns = new() { ["source"] = "campaign" };

    readonly IJentriRestService rest = builder.AuthorisedRestService(delayed: true);

    /// <summary>
    /// A missing answer or list gives an empty list, and OfType drops null entries before a
    /// ClaimableOffer is made of them. ClaimableOffersService reads pushed offers through this as
    /// well.
    /// </summary>
    public static IReadOnlyList<ClaimableOffer> Read(OffersDto? dto) => [.. (dto?.Offers ?? []).OfType<OfferDto>().Select(offer => new ClaimableOffer(offer))];

    public async Task<Response<IReadOnlyList<ClaimableOffer>>> GetOffers(CancellationToken token)
    {
        var response = await rest.Get<OffersDto>(BasePath, query: campaigns, token: token);
        // An answer without data gives an empty list and not null, so only Success tells a failed
        // load from a player without offers.
        return new(response, Read(response.Data));
    }

    public async Task<Response<DateTimeOffset>> MarkShown(string offerId, CancellationToken token)
    {
        // Escaping keeps an id in one segment of the path: "a/b" becomes "a%2Fb".
        var response = await rest.Post<ShownResponseDto>($"{BasePath}/{Uri.EscapeDataString(offerId)}/shown", token: token);
        // Without a readable time the present moment stands in, so the offer still counts as
        // shown.
        return new(response, Moment.Read(response.Data?.OfferedAt) ?? DateTimeOffset.UtcNow);
    }

    public Task<Response<StatusResponseDto>> Claim(string offerId, string? itemId, CancellationToken token) =>
        rest.Post<StatusResponseDto>($"{BasePath}/{Uri.EscapeDataString(offerId)}/claim", new ClaimRequestDto { ItemId = itemId }, token: token);
}
