/*
 * Makes the cards, texts, buttons and fields that the testers' tools are built from, with colours
 * and text styles mainly from PhoneLook. Button and Glyph both start from Plate and differ in what
 * they put on it. Callers reach into the results, so the order and kind of the children matter.
 */
namespace Game.Tools;

/// <summary>Everything for testers looks like the device, not like the game.</summary>
static class ToolLook
{
    public const float RowHeight = 96;

    public static Image Card(SceneObject parent, string name) => new SceneObject(name, parent).Add<Image>(card => (card.Color, card.Corner) = (PhoneLook.Card, 28));

    public static Label Text(SceneObject parent, string text, TextAlign align = TextAlign.Left) => Build.Text(parent, text, PhoneLook.Plain, align);

    public static Button Button(SceneObject parent, string text, Action? clicked, bool isAccent = false)
    {
        // DebugDropdown finds the caption with InChildren<Label> and rewrites it, so the button
        // needs its label below it.
        var button = Plate(parent, text, clicked, isAccent);
        Text(button.Object, text, TextAlign.Center).Fill(20, 0, 20);
        return button;
    }

    /// <summary>A small square with a drawing.</summary>
    public static Button Glyph(SceneObject parent, string art, Action? clicked)
    {
        var button = Plate(parent, art, clicked, isAccent: false).Sized(RowHeight, RowHeight);
        // The drawing has to stay the first child: DebugMover shrinks it through Children[0].
        Build.Picture(button.Object, art).At(0, 0, 52, 52, Alignment.MiddleCenter);
        return button;
    }

    public static InputField Field(SceneObject parent) => new SceneObject("Field", parent).Add<InputField>(field =>
    {
        field.Object.Add<Image>(paper => (paper.Color, paper.Corner) = (Palette.Ink, 16));
        (field.TextArea.OffsetMin, field.TextArea.OffsetMax) = (new(24, 0), new(-24, 0));
        field.TextLabel.Style = PhoneLook.Plain;
    });

    /// <summary>
    /// The handler may be null: DebugDropdown and OpenStatsButton set Clicked afterwards.
    /// OpenStatsButton and DebugMover also expect the Image on the button's own object.
    /// </summary>
    static Button Plate(SceneObject parent, string name, Action? clicked, bool isAccent) => new SceneObject(name, parent).Add<Button>(button =>
    {
        button.Target = button.Object.Add<Image>(plate => (plate.Color, plate.Corner) = (isAccent ? Palette.Grape : PhoneLook.Row, 16));
        button.Colors = new(Color.White, PhoneLook.PressedRow, Color.White.WithAlpha(0.4f));
        button.Clicked = clicked;
    });
}
