/*
 * Builds the two bars at the edges of the screen: the marquee above, with profile, counters and
 * buttons, and the deck of keys below. Each is put together in the callback given to Add, which
 * stores the parts on the new control for later use. Both first fill their parent and then move
 * one anchor, so that they keep its full width but get a fixed height.
 */
namespace Game.Ui;

public static partial class Build
{
    public static Marquee Marquee(SceneObject parent) => Add<Marquee>(parent, "Marquee", head =>
    {
        head.Fill();
        // Both anchors now lie on the upper edge, and the offset makes the bar 226 high. Fill has
        // to come before, as it sets the anchors too.
        head.Transform.AnchorMin = new(0, 1);
        head.Transform.OffsetMin = new(0, -226);
        var place = head.Object;
        place.Add<Image>().Sprite = Boxes.Marquee();
        Bulbs(place).Fill(188, 192, 38, 16);
        head.Profile = Add<Button>(place, "Profile").At(24, 20, 142, 168);
        // Paints nothing, but gives the button a surface to touch. The sound is added by hand
        // because this button does not come from Plastic.
        head.Profile.Object.Add<Image>().Color = Color.Clear;
        head.Profile.Object.Add<ButtonSound>();
        head.Face = Face(head.Profile.Object, "avatar-hidden").At(8, 0);
        head.Level = ProgressBar(head.Profile.Object, 0, "", true, 44).At(0, 124, 142, 44);
        head.Cash = Counter(place, "cash", "").At(204, 58, 306, 76);
        head.Gems = Counter(place, "gem", "").At(546, 58, 270, 76);
        head.Bag = IconButton(place, "backpack", Tone.Grape, 92, 76).At(838, 46, 92, 96);
        head.Settings = IconButton(place, "i-gear", Tone.Grape).At(956, 46, 92, 96);
        head.Close = IconButton(place, "i-close", Tone.Red).At(956, 46, 92, 96);
        // Shares its place with the settings button, so only one of the two should be active at a
        // time.
        head.Close.Object.IsActive = false;
    });

    /// <summary>A row of light bulbs with a light that runs along them.</summary>
    public static RunningLight Bulbs(SceneObject parent) => Add<RunningLight>(parent, "Bulbs", bulbs =>
    {
        bulbs.Object.Add<Image>(row => (row.Sprite, row.TakesTouches) = (Boxes.Bulbs(), false));
        // The marquee leaves its bulbs a height of 226 - 192 - 16 = 18; a light of 44 set back by
        // 13 has its middle at 9, right on the row.
        bulbs.Light = Box(bulbs.Object, Boxes.Glow(Color.Hex(0xFFFCE0)), "Light").At(-13, -13, 44, 44);
        bulbs.Light.TakesTouches = false;
    });

    public static Deck Deck(SceneObject parent, params (string Art, string Text)[] keys) => Add<Deck>(parent, "Deck", deck =>
    {
        deck.Fill();
        // The mirror of the marquee: held at the lower edge, 214 high.
        deck.Transform.AnchorMax = new(1, 0);
        deck.Transform.OffsetMax = new(0, 214);
        deck.Object.Add<Image>().Sprite = Boxes.Deck();
        foreach (var (art, text) in keys)
        {
            var button = Add<Button>(deck.Object, text);
            button.Object.Add<ButtonSound>();
            var plate = button.Object.Add<Image>();
            plate.Sprite = Boxes.DeckKey();
            var dot = Badge(button.Object, "!", Tone.Red, 44).At(76, 14, 44, 44, Alignment.UpperRight);
            var key = new Deck.Key(button, plate, Picture(button.Object, art), Text(button.Object, text, TextStyles.Black(34)), dot);
            // The dot was made before the picture and the words, so it has to move behind them in
            // the order to be drawn on top.
            dot.Transform.SetAsLastSibling();
            dot.Object.IsActive = false;
            deck.Add(key);
        }
    });
}
