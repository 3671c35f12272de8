/*
 * Gives the app its routes for listing a player's offers, marking one as shown and claiming one.
 * OfferBook decides and refuses; here its results are only put into the shape that the app
 * receives. Shown does that for a whole offer and leaves the product details to each pack.
 */
using Practice.Pictures;
using Practice.Players;

namespace Practice.Offers;

public static class OfferEndpoints
{
    /// <summary>
    /// Without an ItemId the claim is for the offer's only pack.
    /// </summary>
    sealed record ClaimRequest(string? ItemId = null);

    public static void MapOffers(this RouteGroupBuilder game)
    {
        game.MapGet("/api/claimable-offers", (Player player, OfferBook offers, PictureFiles pictures) => new
        {
            Offers = offers.Of(player.Id).Select(offer => offer.Shown(pictures)),
        });

        game.MapPost("/api/claimable-offers/{offerId}/shown", (string offerId, Player player, OfferBook offers) => new
        {
            OfferedAt = offers.MarkShown(player.Id, offerId),
        });

        // Claim throws when it refuses, so the status below is reached only when the pack is the
        // player's, be it by this request or by the one it repeats.
        game.MapPost("/api/claimable-offers/{offerId}/claim", (string offerId, ClaimRequest claim, Player player, OfferBook offers) => new
        {
            ResolvedItemId = offers.Claim(player.Id, offerId, claim.ItemId),
            OfferId = offerId,
            Status = "Claimed",
        });
    }

    public static object Shown(this Offer offer, PictureFiles pictures)
    {
        var campaign = offer.Campaign;
        // Day is set for daily campaigns alone; for the others DaySlot, TotalSlots and
        // NextGiftInHours are all null. TotalSlots counts the campaign's packs, since the offer
        // holds just the one of the day: the third of five days has DaySlot 3, TotalSlots 5 and a
        // single item. ShowAsPopup comes from the offer and not from the campaign, because
        // OfferBook may have turned it on by a switch.
        return new
        {
            offer.Id,
            Source = "campaign",
            offer.Status,
            AvailableFrom = offer.From,
            AvailableUntil = offer.Until,
            offer.OfferedAt,
            Items = offer.Packs.Select((pack, place) => new
            {
                pack.Id,
                ProductId = pack.Id,
                SortOrder = place + 1,
                Product = pack.Shown(pictures, place + 1, null),
            }),
            Presentation = new
            {
                CampaignId = campaign.Id,
                Code = campaign.Id,
                campaign.Name,
                campaign.Priority,
                ShowInShop = true,
                ShowAsPopup = offer.IsBubble,
                PopupOnFirstDailyOpen = campaign.PopsUp,
                NeedsReshowToday = false,
                DaySlot = offer.Day,
                TotalSlots = offer.Day is null ? (int?)null : campaign.Packs.Length,
                NextGiftInHours = offer.Day is null ? (int?)null : 24,
                campaign.ColorScheme,
                Visual = new
                {
                    Texts = new
                    {
                        PopupText1 = campaign.Title,
                        PopupText2 = campaign.Text,
                        OfferText1 = campaign.ShopTitle,
                        OfferText2 = campaign.ShopText,
                    },
                    Assets = new Dictionary<string, string>
                    {
                        ["BACKGROUND"] = pictures.Address(campaign.Background),
                        ["TOP_HEADER"] = pictures.Address(campaign.Header),
                        ["SHOP_MASCOT"] = pictures.Address(campaign.Mascot),
                        ["BUBBLE"] = pictures.Address(campaign.Bubble),
                    },
                },
            },
        };
    }
}
