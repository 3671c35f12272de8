/*
 * Lays out one offer as a card of 1008 by 588 and fills it with that offer's card texts, colours
 * and picture. Create builds the tree once and calls the Add methods of ClaimableOfferView for
 * rewards, button, discount and time. Bind in that base class then calls Show and VariantFor here
 * whenever an offer is put in, so Create has to be done first.
 */
namespace Game.Shop;

/// <summary>An offer in the shop.</summary>
public sealed class ClaimableOfferCard : ClaimableOfferView
{
    public static readonly Template<ClaimableOfferCard> Template = new("Offer", Create);

    Image back = null!;
    Label title = null!, text = null!;
    RemotePicture picture = null!;

    protected override void Show(ClaimableOffer offer)
    {
        var look = offer.Presentation;
        back.Sprite = Boxes.Campaign(look.Colors.Name, look.Colors.Gradient);
        (title.Text, text.Text) = (look.CardTitle, look.CardText);
        picture.Show(new(look.CardPicture), FallbackCategory.ShopItem);
    }

    protected override RewardVariant VariantFor(int rewards) => RewardVariant.ClaimableOfferCard;

    static ClaimableOfferCard Create()
    {
        var card = new SceneObject("Offer").Add<ClaimableOfferCard>().Sized(1008, 588);
        card.back = card.Object.Add<Image>();
        card.picture = RemotePicture.Create(card.Object).At(4, 64, 400, 506, Alignment.LowerRight);
        card.picture.Alignment = Alignment.LowerCenter;
        card.title = Build.Text(card.Object, "", TextStyles.Prize(92), TextAlign.Left).At(42, 38, 650, 96);
        card.text = Build.Text(card.Object, "", TextStyles.Black(40).Outlined(), TextAlign.Left).At(46, 150, 600, 46);
        // FitRewards scales the row about its pivot, so the pivot goes to the left edge: a row
        // wider than 560 shrinks towards that edge and stays in line with the texts above.
        card.AddRewards(card.Object, 28, 560, Alignment.MiddleLeft).At(50, 226, 560, 164).Transform.SetPivot(new(0, 0.5f), keepPlace: true);
        card.AddAction(card.Object, 120, 54).At(44, 40, 330, 120, Alignment.LowerLeft);
        var side = Build.Column(card.Object, 14, Alignment.MiddleLeft).At(404, 30, 260, 150, Alignment.LowerLeft);
        card.AddDiscount(side.Object, 44, 56, 12);
        card.AddTime(side.Object, 68);
        return card;
    }
}
