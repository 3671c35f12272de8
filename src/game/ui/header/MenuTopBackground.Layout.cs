/*
 * Builds the band in its folded state, as wide as its parent, with the offers below the header
 * squeezed to no height. The row's Changed event then drives SetHasOffers, which decides whether
 * both unfold.
 */
namespace Game.MainMenu;

public sealed partial class MenuTopBackground
{
    CanvasGroup offersTouches = null!;

    public static MenuTopBackground Create(SceneObject parent)
    {
        var band = Build.Box(parent, Boxes.Band(), "Band").Object.Add<MenuTopBackground>();
        (band.Transform.AnchorMin, band.Transform.AnchorMax, band.Transform.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        band.Transform.SizeDelta = new(0, FoldedHeight);
        // Starts where the header ends; 510 - 226 - 36 leaves it 248 high.
        var bubbles = ClaimableOffersBubbleRow.Create(band.Object).At(0, FoldedHeight, 1080, ArenaHeight - FoldedHeight - 36, Alignment.UpperCenter);
        bubbles.Changed += band.SetHasOffers;
        band.OffersHolder = bubbles.Transform;
        band.offersTouches = bubbles.Object.Add<CanvasGroup>();
        band.OffersHolder.SetPivot(new(0.5f, 1), keepPlace: true);
        band.OffersHolder.LocalScale = new(1, 0, 1);
        return band;
    }
}
