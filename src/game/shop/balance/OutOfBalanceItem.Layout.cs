/*
 * Builds the card of one pack in the out-of-balance panel and changes its look afterwards. Create
 * makes the parts once; SetUp fills them and hands the prices to ShowPrice, so a card can be
 * reused for another pack. The panel calls SetSelected on its cards whenever the choice changes.
 */
namespace Game.Shop;

public sealed partial class OutOfBalanceItem
{
    Image back = null!, tick = null!;
    Label title = null!, subtitle = null!, price = null!, priceBefore = null!;
    LayoutGroup cost = null!;
    Tag discount = null!;
    RemotePicture picture = null!;

    public RectTransform PictureRect => picture.Transform;

    public static OutOfBalanceItem Create(SceneObject parent)
    {
        var item = Build.Group(parent, "Pack").Object.Add<OutOfBalanceItem>().Sized(282, 470);
        item.back = item.Object.Add<Image>();
        // Clicked is read at the moment of the click, so handlers added after Create are heard
        // too.
        item.Object.Add<Button>().Clicked += () => item.Clicked?.Invoke();
        item.Object.Add<ButtonSound>();
        item.picture = RemotePicture.Create(item.Object).At(0, 34, 170, 170, Alignment.UpperCenter);
        item.title = Build.Text(item.Object, "", TextStyles.Black(72).Outlined()).At(0, 204, 262, 76, Alignment.UpperCenter);
        item.subtitle = Build.Text(item.Object, "", TextStyles.Black(36)).At(0, 292, 262, 40, Alignment.UpperCenter);
        // SetUp wraps the bonus in a colour tag, which would show as plain letters otherwise.
        item.subtitle.IsRich = true;
        var well = Build.Box(item.Object, Boxes.Well(30), "Cost").At(0, 24, 238, 84, Alignment.LowerCenter);
        item.cost = Build.Row(well.Object, 18).Fill();
        item.priceBefore = Build.Struck(item.cost.Object, 36);
        item.price = Build.Text(item.cost.Object, "", TextStyles.Black(44));
        item.discount = Build.Badge(item.Object, "", Tone.Gold, 70).At(-16, -24);
        item.discount.Transform.LocalAngles = new(0, 0, 7);
        item.tick = Build.Picture(item.Object, "done").At(-44, -46, 104, 104, Alignment.UpperRight);
        return item;
    }

    void ShowPrice(string now, string? before, string? less)
    {
        (price.Text, priceBefore.Text, discount.Text.Text) = (now, before ?? "", less ?? "");
        (priceBefore.Object.IsActive, discount.Object.IsActive) = (before is not null, less is not null);
        // Measured last, once the texts and the visible parts are settled. A row 428 wide is
        // scaled to 214 / 428 = 0.5 to fit the well of 238; one up to 214 keeps its size.
        cost.Transform.LocalScale = new(Math.Min(1, 214 / Layout.PreferredSize(cost.Transform).X));
    }

    public void SetSelected(bool isSelected)
    {
        back.Sprite = Boxes.Pack(isChosen: isSelected);
        // The tick still shows the former state here, so it must be read before it is set below.
        // That way only a newly chosen card bounces, not one that is chosen again.
        if (isSelected && !tick.Object.IsActive)
        {
            Tween.StopAll(Transform);
            Transform.LocalScale = new(1.08f);
            Transform.ScaleTo(1, 0.16f);
        }

        tick.Object.IsActive = isSelected;
    }
}
