/*
 * Builds the home screen straight from the theme's drawing helpers, with fixed sample values and
 * no app behind it. Build lays out the page by coordinates, from the backdrop to the deck, and
 * calls Offers for the row of bubbles. It leaves the card group and the head in static properties,
 * which are null until Build has run and then belong to the page built last.
 */
using Engine;
using Game.Theme;
using static Game.Theme.Build;

/// <summary>The home screen with sample content: the busiest one there is, so the one that is timed.</summary>
static class Home
{
    /// <summary>What slides under the finger.</summary>
    public static RectTransform Cards { get; private set; } = null!;
    public static Marquee Head { get; private set; } = null!;

    public static void Build(SceneObject page)
    {
        Backdrop(page);
        Offers(page);
        var head = Marquee(page);
        head.Face.Picture.Sprite = Boxes.Framed("avatar-fox", Art("avatar-fox")!, 26, 4);
        (head.Cash.Amount.Text, head.Gems.Amount.Text, head.Level.Text.Text, head.Level.Value) = ("$125.50", "2,480", "LV. 12", 0.62f);
        Head = head;

        // The bars share a foot at 635: what a bar gains in height, 18 a step, its top moves up.
        // The first is 611 + 24, the last 575 + 60.
        for (var i = 0; i < 3; i++) Box(page, Boxes.Flat(Color.Hex(0x33D94D), 6), "Signal").At(36 + i * 23, 611 - i * 18, 16, 24 + i * 18);
        Tabs(page, ("cash", "CASH", Tone.Green), ("gem", "GEMS", Tone.Pink)).At(130, 546, 782, 116);
        IconButton(page, "i-grid", Tone.Blue).At(936, 545, 108, 104);

        // Has to be set before the first Card call, because Card hangs its cards on this property.
        Cards = Group(page, "Cards");
        Cards.FillParent();
        Card("STARFALL", "hero-star", "$10", "$2.00", 4, 45, 60, -716, 0.92f);
        Card("DEEP FREEZE", "hero-ice", "$50", "$9.00", 4, 45, 60, 980, 0.92f);
        Card("GOLD RUSH", "hero-gold", "$25", "$5.00", 5, 60, 120, 132, 1);

        var dots = Row(page, 14).At(0, 1868, 1080, 22);
        for (var i = 0; i < 4; i++) Box(dots.Object, Boxes.Flat(i == 1 ? Palette.Gold : Palette.White.WithAlpha(0.38f)), "Dot").Sized(i == 1 ? 62 : 22, 22);
        var deck = Deck(page, ("shop", "SHOP"), ("arena", "ARENA"), ("trophy", "JOURNEY"));
        // Keys count from zero: this chooses ARENA, and the dot below goes to JOURNEY.
        deck.Choose(1, true);
        deck.Keys[2].Dot.Object.IsActive = true;

        static void Card(string name, string hero, string prize, string price, int grabs, int seconds, int experience, float x, float scale)
        {
            var card = GameCard(Cards.Object, name, hero, prize, price, false).At(x, 700);
            card.Transform.LocalScale = new(scale, scale, 1);
            Chip(card.Facts!.Object, "claw", $"{grabs}");
            Chip(card.Facts.Object, "clock", $"{seconds} s");
            Chip(card.Facts.Object, "xp", $"+{experience}");
        }
    }

    static void Offers(SceneObject page)
    {
        Box(page, Boxes.Band(), "Offers").At(0, 180, 1080, 330);
        foreach (var (i, (art, size, left)) in new[] { ("chest-closed", 118, "1d 2h"), ("bonus-cash", 112, "5h 40m"), ("mascot", 132, "2d 8h"), ("gem", 108, "48m") }.Index())
        {
            // Four bubbles of 168, 232 apart, run from 108 to 972 and so leave 108 free on both
            // sides of a width of 1080.
            var bubble = Box(page, Boxes.Bubble(), art).At(108 + i * 232, 265, 168, 168);
            Picture(bubble.Object, art).At(0, 0, size, size, Alignment.MiddleCenter);
            // Centred under its bubble (117 + 75 = 108 + 84) and laid 26 over its lower edge,
            // which is at 433.
            var time = Box(page, Boxes.Flat(Palette.Ink), left).At(117 + i * 232, 407, 150, 52);
            Text(time.Object, left, TextStyles.Black(31)).Fill();
        }
    }
}
