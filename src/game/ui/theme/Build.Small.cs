namespace Game.Ui;

public static partial class Build
{
    /// <summary>A dark pill with an icon and a few words.</summary>
    public static Tag Chip(SceneObject parent, string art, string text, float height = 68) =>
        Tag(parent, Boxes.Flat(Palette.Ink.WithAlpha(0.8f)), art, height * 52 / 68, text, TextStyles.Black(height * 36 / 68), height, new Padding(12, 0, 24, 0), 10);

    /// <summary>Red for counts and calls, gold for discounts, green for what one has.</summary>
    public static Tag Badge(SceneObject parent, string text, Tone? tone = null, float height = 56)
    {
        var style = TextStyles.Black(height * 32 / 56).In(tone == Tone.Gold ? Palette.Ink : Palette.White);
        return Tag(parent, Boxes.Badge(tone ?? Tone.Red), null, 0, text, style, height, new Padding(height * 16 / 56, 0, height * 16 / 56, 0), 0);
    }

    /// <summary>A price that no longer counts.</summary>
    public static Label Struck(SceneObject parent, float size)
    {
        var price = Text(parent, "", TextStyles.Black(size).Outlined());
        Box(price.Object, Boxes.Flat(Palette.Red), "Struck").Fill(-6, size / 2 - 3, -6, size / 2 - 3).Transform.LocalAngles = new(0, 0, 8);
        return price;
    }

    /// <summary>The reason why a field was refused.</summary>
    public static Tag Notice(SceneObject parent, string text) =>
        Tag(parent, Boxes.Notice(), "i-info", 44, text, TextStyles.Label, 76, new Padding(28, 12, 28, 12), 16);

    /// <summary>A line that comes and goes by itself.</summary>
    public static Tag Toast(SceneObject parent, string art, string text) =>
        Tag(parent, Boxes.Toast(), art, 72, text, TextStyles.Label with { Size = 40 }, 108, new Padding(28, 0, 44, 0), 20);

    /// <summary>Dark, for a word on what a tap does.</summary>
    public static Tag Pill(SceneObject parent) => Tag(parent, Boxes.Pill(), null, 0, "", TextStyles.Black(46), 104, new Padding(54, 0, 54, 0), 0);

    /// <summary>A balance: cash or gems.</summary>
    public static Counter Counter(SceneObject parent, string art, string amount, bool withPlus = true) => Add<Counter>(parent, art, counter =>
    {
        counter.Object.Add<Image>().Sprite = Boxes.Counter();
        counter.Amount = Text(counter.Object, amount, TextStyles.Counter).Fill(76, 0, withPlus ? 68 : 24);
        counter.Icon = Picture(counter.Object, art).At(-14, -11, 98, 98);
        if (!withPlus)
            return;
        counter.Plus = Plastic<Button>(counter.Object, "Plus", Tone.Green, (tone, sunk) => Boxes.Plate(tone, 31, 7, sunk)).At(5, 3, 64, 62, Alignment.UpperRight);
        counter.Plus.Object.Get<PressMotion>()!.Depth = 6;
        Picture(ContentOf(counter.Plus), "i-plus").At(0, 0, 44, 44, Alignment.MiddleCenter);
    }).Sized(306, 76);

    /// <summary>Sky blue for experience, gold for everything else.</summary>
    public static ProgressBar ProgressBar(SceneObject parent, float value, string text, bool isExperience = false, float height = 60) => Add<ProgressBar>(parent, "Progress", bar =>
    {
        bar.Sized(400, height);
        bar.Object.Add<Image>().Sprite = Boxes.BarTrack();
        var track = Group(bar.Object, "Track").Object.Add<Mask>(mask => mask.Corner = Boxes.Round).Fill();
        bar.Filled = Box(track.Object, Boxes.BarFill(isExperience), "Filled").Fill();
        bar.Filled.Transform.AnchorMax = new(0, 1);
        bar.Filled.Transform.Pivot = new(0, 0.5f);
        bar.Text = Text(bar.Object, text, TextStyles.Black(Math.Max(29, height * 0.6f)).Outlined()).Fill(height / 3, 0, height / 3);
        bar.Value = value;
    });

    /// <summary>Turns until it is destroyed or switched off.</summary>
    public static ClawSpinner Spinner(SceneObject parent, float size) => Add<ClawSpinner>(parent, "Spinner", spinner =>
    {
        spinner.Sized(size, size);
        spinner.Picture = Picture(spinner.Object, "claw").Fill();
    });

    /// <summary>The mascot on its rope, holding a panel by the upper edge.</summary>
    /// <returns>Its rope.</returns>
    public static Image Mascot(SceneObject panel, float width = 260)
    {
        var mascot = Group(panel, "Mascot");
        mascot.Object.Add<LayoutElement>(place => place.IgnoresLayout = true).At(0, 0, 0, 0, Alignment.UpperCenter);
        mascot.LocalScale = new(width / 260);
        Picture(mascot.Object, "mascot").At(0, -119, 260, 318, Alignment.MiddleCenter);
        // The rope covers the piece of it that the drawing has, and reaches beyond the screen, also while the panel grows.
        return Rope(mascot.Object, 6).At(0, -2262, 24, 4000, Alignment.MiddleCenter);
    }

    /// <summary>What a mascot hangs from.</summary>
    public static Image Rope(SceneObject parent, float edge = 7) => Add<Image>(parent, "Rope", rope =>
    {
        rope.Color = Palette.Ink;
        Add<Image>(rope.Object, "Core").Fill(edge, 0, edge).Color = Color.Hex(0xC9C0F0);
    });

    /// <summary>Something to win; an empty amount shows none.</summary>
    public static RewardTile RewardTile(SceneObject parent, string art, string amount, RewardState state = RewardState.Waiting, float size = 196) => Add<RewardTile>(parent, art, tile =>
    {
        var unit = size / 196;
        tile.Tile = tile.Object.Add<Image>();
        tile.Picture = Picture(tile.Object, art).At(0, -13 * unit, 128 * unit, 128 * unit, Alignment.MiddleCenter);
        tile.Amount = Text(tile.Object, amount, TextStyles.Black(Math.Max(29, 42 * unit)).Outlined()).At(0, 14 * unit, 176 * unit, 42 * unit, Alignment.LowerCenter);
        tile.State = state;
    }).Sized(size, size);

    /// <summary>A player's picture: gold rim for the player, pale blue for the others.</summary>
    public static Face Face(SceneObject parent, string art, float size = 126, bool isOwn = true) => Add<Face>(parent, art, face =>
    {
        var (rim, corner) = (Math.Clamp(size * 0.06f, 7, 14), size * 0.27f);
        face.Frame = face.Object.Add<Image>();
        face.Frame.Sprite = Boxes.FaceFrame(isOwn ? Palette.Gold : Color.Hex(0x74CCFF), corner);
        face.Corner = corner - rim;
        face.Picture = Box(face.Object, Boxes.Framed(art, Art(art)!, face.Corner, 4), "Picture").Fill(rim, rim, rim, rim);
        face.Border = Picture(face.Object, "border-default").Fill(-rim / 2, -rim / 2, -rim / 2, -rim / 2);
        face.Border.Enabled = false;
    }).Sized(size, size);

    // Grows with its words; never narrower than high.
    static Tag Tag(SceneObject parent, Sprite look, string? art, float icon, string text, TextStyle style, float height, Padding padding, float gap) => Add<Tag>(parent, text, tag =>
    {
        tag.Object.Add<Image>(surface => (surface.Sprite, surface.TakesTouches) = (look, false));
        tag.Object.Add<LayoutGroup>(row => (row.Padding, row.Spacing, row.Alignment, row.SizesChildren) = (padding, new(gap), Alignment.MiddleCenter, Axes.Both));
        tag.Object.Add<LayoutElement>(element => element.MinSize = new(height));
        tag.Object.Add<ContentFitter>(fitter => fitter.Fits = Axes.Horizontal);
        if (art is not null)
            tag.Picture = Picture(tag.Object, art, icon);
        tag.Text = Text(tag.Object, text, style);
        tag.Sized(Math.Max(height, padding.Left + (art is null ? 0 : icon + gap) + tag.Text.Transform.Rect.Width + padding.Right), height);
    });
}
