using Newtonsoft.Json;

namespace Game.Shop;

public enum OfferStatus
{
    Available = 0,

    /// <summary>A gift that was taken.</summary>
    Claimed = 1,

    Purchased = 2,
}

public sealed class OffersDto
{
    public List<OfferDto?>? Offers { get; init; }
}

public sealed class OfferDto
{
    [JsonProperty("id", Required = Required.Always)]
    public string Id { get; init; } = "";

    public string? Status { get; init; }

    public string? AvailableFrom { get; init; }

    public string? AvailableUntil { get; init; }

    /// <summary>When it was first shown.</summary>
    public string? OfferedAt { get; init; }

    public List<OfferItemDto?>? Items { get; init; }

    public OfferPresentationDto? Presentation { get; init; }
}

public sealed class OfferItemDto
{
    public string? Id { get; init; }

    public ShopBundleDto? Product { get; init; }
}

/// <summary>What a campaign has for the player for a while: a gift, or a pack at a price.</summary>
public sealed record ClaimableOffer
{
    public ClaimableOffer(OfferDto dto)
    {
        Id = dto.Id;
        Status = EnumParseUtil.TryParseDefined<OfferStatus>(dto.Status, out var status, ignoreCase: true) ? status : OfferStatus.Available;
        AvailableFrom = Moment.Read(dto.AvailableFrom) ?? DateTimeOffset.MinValue;
        AvailableUntil = Moment.Read(dto.AvailableUntil) ?? DateTimeOffset.MinValue;
        OfferedAt = Moment.Read(dto.OfferedAt);
        var items = (dto.Items ?? []).OfType<OfferItemDto>().ToArray();
        Product = items is [{ Product: { } product }, ..] ? new ShopBundleModel(product, isDeposit: false) : null;
        ItemId = items.Length > 1 ? items[0].Id : null;
        Presentation = new(dto.Presentation ?? new());
    }

    public string Id { get; }
    public OfferStatus Status { get; init; }
    public DateTimeOffset AvailableFrom { get; }

    /// <summary>An offer without an end has ended before it began.</summary>
    public DateTimeOffset AvailableUntil { get; }

    public DateTimeOffset? OfferedAt { get; init; }

    /// <summary>The first of its items: the one that is shown and taken.</summary>
    public ShopBundleModel? Product { get; }

    /// <summary>Only where there are several to choose from.</summary>
    public string? ItemId { get; }

    public OfferPresentation Presentation { get; }

    public bool IsFree => Product is { PriceSettings.Value: <= 0 };

    /// <summary>All that its card in the shop tells: the same text is the same card.</summary>
    public string CardContent => string.Join(' ', [
        Id, AvailableUntil, Presentation.CardTitle, Presentation.CardText, Presentation.CardPicture, Presentation.Colors.Name, Product?.Id, Product?.PriceSettings, .. Product?.Items ?? []]);
}
