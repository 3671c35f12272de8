using System.Text.RegularExpressions;

namespace Game.Shop;

/// <summary>A small card to choose a pack by.</summary>
public sealed partial class OutOfBalanceItem : Component
{
    public event Action? Clicked;

    public ShopBundleModel Pack { get; private set; } = null!;

    public void SetUp(ShopBundleModel pack)
    {
        Pack = pack;
        title.Text = pack.Title ?? "";
        // What comes on top is what counts: "+$2" in "+$2 bonus".
        subtitle.Text = BonusAmount().Replace(pack.Subtitle ?? "", "<color=#FCE33AFF>$0</color>", 1);
        var cost = pack.PriceSettings;
        ShowPrice(cost.Text, cost.TextBeforeDiscount, cost.TextOfDiscount);
        picture.Show(pack.Image, pack.FallbackPicture(StoreItemType.Deposit));
    }

    [GeneratedRegex(@"^[+$]+[\d.,]*")]
    private static partial Regex BonusAmount();
}
