/*
 * Builds the dialog around a ClaimableOfferPopupView: rays on the background, the view on the
 * panel, and a close button on the view itself. The button ignores the layout because the view's
 * column would otherwise line it up with its own content.
 */
namespace Game.Shop;

public sealed partial class ClaimableOffersPopupPanel
{
    ClaimableOfferPopupView view = null!;

    public static ClaimableOffersPopupPanel Create()
    {
        var panel = New<ClaimableOffersPopupPanel>(PopupKind.Dialog);
        // The rays stay where they are while the card grows.
        Build.Rays(panel.BackgroundCanvasGroup.Object, 2200).At(0, -540, Alignment.MiddleCenter);
        panel.view = ClaimableOfferPopupView.Create(panel.PanelCanvasGroup.Object);
        var close = Build.IconButton(panel.view.Object, "i-close", Tone.Red).At(-26, -30, Alignment.UpperRight);
        close.Object.Add<LayoutElement>(place => place.IgnoresLayout = true);
        close.Clicked += panel.Close;
        return panel;
    }
}
