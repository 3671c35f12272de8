/*
 * Turns the loosely filled data about an offer's looks and places into values that views and
 * service can read directly. The Dto classes take what was sent, and OfferPresentation copies it
 * once when it is made and stays unchanged from then on. Missing texts become empty strings and an
 * unknown colour scheme the first known one, while the addresses of pictures may stay null.
 */
namespace Game.Shop;

public sealed class OfferPresentationDto
{
    public string? CampaignId { get; init; }

    /// <summary>
    /// Left out of the data this stays 0, and as the lowest number comes first, such an offer goes
    /// ahead of one with priority 1.
    /// </summary>
    public int Priority { get; init; }

    public bool ShowInShop { get; init; }

    public bool ShowAsPopup { get; init; }

    public bool PopupOnFirstDailyOpen { get; init; }

    /// <summary>
    /// Lets GetPopupEligibleOffers pick an offer that already has an OfferedAt; it has no effect
    /// unless PopupOnFirstDailyOpen is set too.
    /// </summary>
    public bool NeedsReshowToday { get; init; }

    public int? DaySlot { get; init; }

    public int? TotalSlots { get; init; }

    public string? ColorScheme { get; init; }

    public OfferVisualDto? Visual { get; init; }
}

public sealed class OfferVisualDto
{
    public OfferVisualTextsDto? Texts { get; init; }

    /// <summary>Addresses of pictures by their part.</summary>
    public Dictionary<string, string?>? Assets { get; init; }
}

public sealed class OfferVisualTextsDto
{
    public string? PopupText1 { get; init; }

    public string? PopupText2 { get; init; }

    public string? OfferText1 { get; init; }

    public string? OfferText2 { get; init; }
}

/// <summary>Where an offer shows itself, and how.</summary>
public sealed class OfferPresentation(OfferPresentationDto dto)
{
    public string CampaignId { get; } = dto.CampaignId ?? "";

    /// <summary>The lowest number comes first.</summary>
    public int Priority { get; } = dto.Priority;

    public bool ShowInShop { get; } = dto.ShowInShop;

    /// <summary>As a bubble above the games.</summary>
    public bool ShowAsPopup { get; } = dto.ShowAsPopup;

    /// <summary>Opens by itself.</summary>
    public bool PopupOnFirstDailyOpen { get; } = dto.PopupOnFirstDailyOpen;

    /// <summary>Although it has been shown.</summary>
    public bool NeedsReshowToday { get; } = dto.NeedsReshowToday;

    public int DaySlot { get; } = dto.DaySlot ?? 0;

    /// <summary>Comes anew on several days.</summary>
    public bool IsMultiDay { get; } = dto.TotalSlots > 0;

    public OfferColors Colors { get; } = OfferColors.Of(dto.ColorScheme);
    /// <summary>
    /// A gap anywhere on the way, be it Visual, Texts or the text itself, ends in an empty string,
    /// and the popup hides a label that is empty.
    /// </summary>
    public string PopupTitle { get; } = dto.Visual?.Texts?.PopupText1 ?? "";
    public string PopupText { get; } = dto.Visual?.Texts?.PopupText2 ?? "";
    public string CardTitle { get; } = dto.Visual?.Texts?.OfferText1 ?? "";
    public string CardText { get; } = dto.Visual?.Texts?.OfferText2 ?? "";

    /// <summary>Behind everything else in the popup.</summary>
    public string? Background { get; } = dto.Visual?.Assets?.GetValueOrDefault("BACKGROUND");

    /// <summary>
    /// Null if there are no assets or none under this key.
    /// </summary>
    public string? PopupPicture { get; } = dto.Visual?.Assets?.GetValueOrDefault("TOP_HEADER");
    public string? CardPicture { get; } = dto.Visual?.Assets?.GetValueOrDefault("SHOP_MASCOT");
    public string? BubblePicture { get; } = dto.Visual?.Assets?.GetValueOrDefault("BUBBLE");
}
