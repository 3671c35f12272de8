/*
 * Builds the row for one booster and changes its look with the item's state. Create assembles the
 * widgets once, and they are null until it has run. Show then calls ShowAmount and ShowState,
 * which only alter what is already there, so a pooled row can take another item without being
 * rebuilt.
 */
namespace Game.Items;

public sealed partial class InventoryItem
{
    public const float Width = 996;
    const float Height = 238;

    public static readonly TextStyle TitleStyle = TextStyles.Black(50);
    public static readonly TextStyle DescriptionStyle = TextStyles.Reading.In(Palette.Lilac) with { Size = 34, LineHeight = 1.24f };

    Image surface = null!, tile = null!, picture = null!, locker = null!;
    Tag amount = null!, comingSoon = null!;
    Label title = null!, description = null!;
    Button seeShop = null!;
    LayoutGroup texts = null!;

    public static InventoryItem Create() => new SceneObject("InventoryItem").Add<InventoryItem>(row =>
    {
        var place = row.Object;
        row.surface = place.Add<Image>();
        row.tile = Build.Box(place, Boxes.Tile(RewardState.Waiting), "Tile").At(28, -5, 178, 172, Alignment.MiddleLeft);
        row.picture = Build.Group(row.tile.Object, "Picture").Object.Add<Image>().At(0, 0, 132, 132, Alignment.MiddleCenter);
        row.locker = Build.Picture(row.tile.Object, "lock").At(12, 12, 80, 80, Alignment.LowerRight);
        row.amount = Build.Badge(row.tile.Object, "", Tone.Green, 66);
        row.amount.Text.Style = row.amount.Text.Style with { Size = 40 };
        row.texts = Build.Column(place, 12, Alignment.MiddleLeft);
        row.texts.SharesRoom = Axes.Horizontal;
        row.title = Build.Text(row.texts.Object, "", TitleStyle, TextAlign.Left);
        row.description = Build.Reading(row.texts.Object, "", DescriptionStyle);
        row.seeShop = Build.Button(place, "", Tone.Blue, ButtonSize.Medium with { Padding = 16 }).Says(LocKeys.Inventory.GoToShop).At(28, -5, 190, 96, Alignment.MiddleRight);
        // Hooked up here and not in Show, so a row that is shown many times still opens the shop
        // once per click.
        row.seeShop.Clicked += OpenShop;
        var right = Build.Row(place, 0, Alignment.MiddleRight).Fill(0, 0, 28);
        row.comingSoon = Build.Badge(right.Object, "", Tone.Grape, 64).Says(LocKeys.Inventory.ComingSoon);
        row.comingSoon.Text.Style = row.comingSoon.Text.Style with { Size = 31 };
    }).Sized(Width, Height);

    /// <summary>
    /// A quantity of zero keeps the badge but gives it the Off tone; hiding it is left to
    /// ShowState.
    /// </summary>
    void ShowAmount(int quantity)
    {
        amount.Text.Text = $"{quantity}";
        amount.Object.Get<Image>()!.Sprite = Boxes.Badge(quantity > 0 ? Tone.Green : Tone.Off);
        amount.At(-20, -18, Alignment.UpperRight);
    }

    /// <summary>
    /// Sets each state-dependent property for every state, because a reused row still carries the
    /// look of its previous item.
    /// </summary>
    void ShowState(ItemState state)
    {
        var (isLocked, isSoon) = (state == ItemState.Locked, state == ItemState.ComingSoon);
        surface.Sprite = isSoon ? Boxes.DullRow(52) : Boxes.ListRow(52);
        tile.Sprite = Boxes.Tile(state == ItemState.Unlocked ? RewardState.Waiting : RewardState.Taken);
        picture.Transform.LocalScale = new(isLocked ? 0.8f : 1);
        description.Style = isSoon ? DescriptionStyle.In(Color.Hex(0xB3A4EE)) : DescriptionStyle;
        (locker.Object.IsActive, comingSoon.Object.IsActive, amount.Object.IsActive, seeShop.Object.IsActive) = (isLocked, isSoon, !isSoon, !isSoon);
        // The tile ends at 28 + 178 = 206, so the texts begin at 236. On the right the shop button
        // takes 28 + 190 = 218, hence 234; the badge for items coming soon gets 318.
        texts.Fill(236, 0, isSoon ? 318 : 234);
    }

    /// <summary>
    /// Null for a code without a drawing of its own. "FREEZE" maps to "freeze" and so loads
    /// "soon-freeze".
    /// </summary>
    static Sprite? SilhouetteOf(string code) => code.ToBoosterArt() is { } art ? Build.Art("soon-" + art) : null;
}
