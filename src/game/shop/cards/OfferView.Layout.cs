/*
 * Builds the offer cards of the shop, narrow or wide, and fits their contents. Both Create methods
 * start with New and let the Add helpers store the parts in fields, which the Show methods and
 * FitRewards change later. Order matters: ShowText decides how many rewards go into a row, so it
 * must run before RewardHolder is asked for places, and FitRewards must follow once the rows are
 * filled.
 */
namespace Game.Shop;

public sealed partial class OfferView
{
    /// <summary>Deposits and boosters stand side by side, everything else has a row of its own.</summary>
    public static readonly Template<OfferView> Narrow = new("Pack", CreateNarrow), Wide = new("Wide pack", CreateWide);

    /// <summary>
    /// The height at which rewards have scale 1. The narrow card asks for 58 and gets 58 / 66,
    /// about 0.88.
    /// </summary>
    const float RewardHeight = 66;

    readonly List<LayoutGroup> rewardRows = [];
    Label title = null!, text = null!, timeText = null!, priceText = null!, priceBefore = null!;
    LayoutGroup time = null!;
    RemotePicture picture = null!;
    PressMotion motion = null!;
    Tag discount = null!;
    float rewardScale;
    int rewardsInRow;

    public static Template<OfferView> TemplateFor(StoreItemType kind) => kind is StoreItemType.Deposit or StoreItemType.Booster ? Narrow : Wide;

    static OfferView CreateNarrow()
    {
        var card = New("Pack", 318, 470, Boxes.Pack());
        card.title = Build.Text(card.Object, "", TextStyles.Black(72).Outlined());
        card.text = Build.Text(card.Object, "", TextStyles.Label.In(Palette.Sky) with { Size = 29 }).At(0, 228, 290, 36, Alignment.UpperCenter);
        // Takes the same place as the text above; ShowText leaves only one of the two visible.
        card.AddTime(29).At(0, 228, 290, 36, Alignment.UpperCenter);
        card.AddRewards(58, rows: 1, inRow: 10, Alignment.MiddleCenter).At(0, 274, 274, 58, Alignment.UpperCenter);
        card.AddPrice(42).At(0, 28, 278, 98, Alignment.LowerCenter);
        card.AddDiscount(42, 76, Alignment.MiddleLeft).At(22, 26, 110, 42);
        card.discount.At(-14, -24, Alignment.UpperRight);
        return card;
    }

    static OfferView CreateWide()
    {
        var card = New("Wide pack", 1008, 330, Boxes.Pack(56, isLit: false));
        var stage = Build.Box(card.Object, Boxes.Stage(), "Stage").At(28, 28, 244, 274);
        // New has put the picture on the card itself; here it moves into the stage and is placed
        // anew.
        card.picture.Transform.SetParent(stage.Transform, keepPlace: false);
        card.picture.At(0, 0, 196, 196, Alignment.MiddleCenter);
        card.title = Build.Text(card.Object, "", TextStyles.Heading, TextAlign.Left).At(306, 30, 420, 68);
        card.text = Build.Text(card.Object, "", TextStyles.Label.In(Palette.Lilac) with { Size = 34 }, TextAlign.Left).At(306, 100, 430, 40);
        // Not placed here, because ShowText sets its position by whether there is a text as well.
        card.AddTime(32);
        card.AddRewards(RewardHeight, rows: 2, inRow: 3, Alignment.LowerLeft).At(302, 34, 424, RewardHeight * 2 + 12, Alignment.LowerLeft);
        card.AddPrice(60).At(30, 42, 232, 118, Alignment.LowerRight);
        card.AddDiscount(52, 88).At(30, 92, 232, 52, Alignment.UpperRight);
        card.discount.At(-14, -26, Alignment.UpperRight);
        return card;
    }

    static OfferView New(string name, float width, float height, Sprite back)
    {
        var card = new SceneObject(name).Add<OfferView>().Sized(width, height);
        card.Object.Add<Image>().Sprite = back;
        card.picture = RemotePicture.Create(card.Object);
        return card;
    }

    LayoutGroup AddTime(float size)
    {
        time = Build.Row(Object, 12, Alignment.MiddleLeft);
        Build.Picture(time.Object, "clock", 44);
        timeText = Build.Text(time.Object, "", TextStyles.Label.In(Palette.Sky) with { Size = size }, TextAlign.Left);
        timeText.Object.Add<Countdown>();
        return time;
    }

    LayoutGroup AddRewards(float height, int rows, int inRow, Alignment alignment)
    {
        (rewardsInRow, rewardScale) = (inRow, height / RewardHeight);
        var column = Build.Column(Object, 12, alignment);
        for (var i = 0; i < rows; i++)
        {
            var row = Build.Row(column.Object, 12, alignment);
            // FitRewards scales the row about this pivot. Remainders 0, 1 and 2 give 0, 0.5 and 1,
            // so a row shrinks towards the side it is aligned to, provided that Alignment lists
            // left, centre and right in that order.
            row.Transform.SetPivot(new((int)alignment % 3 / 2f, 0.5f), keepPlace: true);
            rewardRows.Add(row);
        }

        return column;
    }

    Button AddPrice(float size)
    {
        var button = Build.Button(Object, "", Tone.Green, new ButtonSize(98, 36, 20, size));
        button.Clicked += () => PurchaseAsync().Forget();
        motion = button.Object.Get<PressMotion>()!;
        priceText = button.Object.InChildren<Label>()!;
        return button;
    }

    LayoutGroup AddDiscount(float size, float badge, Alignment alignment = Alignment.MiddleCenter)
    {
        // As wide as the price, so that the line strikes nothing else.
        var room = Build.Row(Object, 0, alignment);
        priceBefore = Build.Struck(room.Object, size);
        // The text only fills the badge until ShowPrice replaces or hides it.
        discount = Build.Badge(Object, "-50%", Tone.Gold, badge);
        discount.Transform.LocalAngles = new(0, 0, -7);
        return room;
    }

    // A narrow card has large letters for an amount, smaller ones for words.
    void ShowTitle(string text)
    {
        // The limit of 500 tells the narrow card (318) from the wide one (1008). On the narrow one
        // "$20" gets size 72 and "Booster" 44. Length is tested first, so anything over 12
        // characters gets 35, even without letters.
        title.Text = text;
        if (Transform.Rect.Width < 500)
            title.Style = TextStyles.Black(text.Length > 12 ? 35 : text.Any(char.IsLetter) ? 44 : 72).Outlined();
    }

    // A narrow card has one line for both, for which the others move up; in a wide one many rewards make room.
    void ShowText(string words, bool hasEnd)
    {
        text.Text = words;
        time.Object.IsActive = hasEnd;
        if (Transform.Rect.Width < 500)
        {
            text.Object.IsActive = !hasEnd;
            // With a line, the picture ends at 14 + 136 = 150, where the title starts, and the
            // title ends at 226, just above the line at 228. Without one, the picture grows to end
            // at 20 + 164 = 184, and the title ends at 260, above the rewards at 274.
            var hasLine = hasEnd || words.Length > 0;
            var size = hasLine ? 136 : 164;
            picture.At(0, hasLine ? 14 : 20, size, size, Alignment.UpperCenter);
            title.At(0, hasLine ? 150 : 184, 290, 76, Alignment.UpperCenter);
            return;
        }

        // The two reward rows reach up to 330 - 34 - 144 = 152, but with both lines the time fills
        // 148 to 192. All rewards then go into the first row, and FitRewards hides the empty
        // second one.
        var hasBoth = hasEnd && words.Length > 0;
        time.At(306, hasBoth ? 148 : 112, 430, 44);
        rewardsInRow = hasBoth ? int.MaxValue : 3;
    }

    /// <summary>
    /// A null hides its part: no former price, or no badge.
    /// </summary>
    void ShowPrice(string price, string? before, string? less)
    {
        priceText.Text = price;
        priceBefore.Object.IsActive = before is not null;
        priceBefore.Text = before ?? "";
        discount.Object.IsActive = less is not null;
        discount.Text.Text = less ?? "";
    }

    /// <summary>
    /// With three in a row, numbers 0 to 2 go to the first row and 3 to 5 to the second. Number 7
    /// would ask for a third row and is kept in the last one, so extra rewards crowd that row
    /// instead of failing.
    /// </summary>
    RectTransform RewardHolder(int number) => rewardRows[Math.Min(number / rewardsInRow, rewardRows.Count - 1)].Transform;

    void FitRewards()
    {
        foreach (var row in rewardRows)
        {
            row.Object.IsActive = row.Transform.Children.Count > 0;
            // The scale is at most rewardScale and falls further when the row is too wide: one of
            // 848 in the wide card's 424 gets 0.5. The width is measured from the children, so
            // rewards added later need another call.
            row.Transform.LocalScale = new(Math.Min(rewardScale, row.Transform.Parent!.Rect.Width / Layout.PreferredSize(row.Transform).X));
        }
    }
}
