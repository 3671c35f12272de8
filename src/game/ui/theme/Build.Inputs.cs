/*
 * Builds the controls that take input, and the row of a list. The methods add a control, give it a
 * size and its images, then hand those parts to the component or property that works with them
 * later. Text fields and switches leave their changing look to FieldLook and SwitchMotion, while
 * tabs keep one plate that all choices share.
 */
namespace Game.Ui;

public static partial class Build
{
    /// <summary>
    /// Shared by the typed text and the hint, which differ only in colour, so the words do not jump
    /// when typing starts.
    /// </summary>
    static readonly TextStyle FieldText = new(FontWeight.Bold, 44, Palette.Ink) { LineHeight = 1.1f };

    /// <summary>A line to type in, with a hint while it is empty. Its <see cref="FieldLook"/> shows a refusal.</summary>
    public static InputField Field(SceneObject parent, string hint)
    {
        var field = Add<InputField>(parent, hint).Sized(600, 124);
        var paper = field.Object.Add<Image>();
        // The same margins as those of the hint below; change both together. A field 600 wide
        // leaves 524 for text.
        field.TextArea.OffsetMin = new(38, 0);
        field.TextArea.OffsetMax = new(-38, 0);
        field.TextLabel.Style = FieldText;
        field.Placeholder = Text(field.Object, hint, FieldText.In(Palette.Hint), TextAlign.Left).Fill(38, 0, 38).Object;
        field.Object.Add<FieldLook>().Paper = paper;
        return field;
    }

    public static Toggle Toggle(SceneObject parent, bool isOn = false)
    {
        var toggle = Add<Toggle>(parent, "Toggle").Sized(168, 92);
        // Set before the motion is attached, so the switch already has its state when SwitchMotion
        // arrives.
        toggle.SetSilently(isOn);
        var track = toggle.Object.Add<Image>();
        var knob = Box(toggle.Object, Boxes.Knob(), "Knob").At(6, 3, 82, 80);
        toggle.Object.Add<SwitchMotion>(motion => (motion.Track, motion.Knob) = (track, knob));
        return toggle;
    }

    /// <summary>Choices side by side; each with an icon or none, and the colour that the plate takes for it.</summary>
    public static Tabs Tabs(SceneObject parent, params (string? Art, string Text, Tone Tone)[] choices) => Add<Tabs>(parent, "Tabs", tabs =>
    {
        tabs.Sized(1008, 116);
        tabs.Object.Add<Image>().Sprite = Boxes.Track();
        var room = Group(tabs.Object, "Choices");
        room.FillParent();
        room.OffsetMin = new(10);
        room.OffsetMax = new(-10);
        // Needs at least one choice, or the index fails. The plate is made before the buttons so
        // that it lies behind their words.
        tabs.Plate = Box(room.Object, Boxes.Plate(choices[0].Tone, 34), "Plate").Fill();
        for (var i = 0; i < choices.Length; i++)
        {
            var (art, text, tone) = choices[i];
            var button = Add<Button>(room.Object, text).Fill();
            // Anchors are shares of the room, so the tabs divide any width evenly: the second of
            // four spans 0.25 to 0.5. Without the cast whole numbers would be divided and give 0.
            button.Transform.AnchorMin = new((float)i / choices.Length, 0);
            button.Transform.AnchorMax = new((i + 1f) / choices.Length, 1);
            button.Object.Add<Image>().Color = Color.Clear;
            button.Object.Add<ButtonSound>();
            tabs.Add(new Tabs.Tab(button, Words(button.Object, art, text), tone));
        }

        // Comes last, as a tab has to be added before it can be chosen.
        tabs.Choose(0, true);

        // Without a picture long words may shrink.
        static Label Words(SceneObject tab, string? art, string text)
        {
            // Both ways return the label, which the tab keeps; the row around picture and words is
            // not handed on.
            if (art is null)
                return Text(tab, text, TextStyles.Black(42)).Fill(16, 0, 16);
            var row = Row(tab, 12).Fill();
            Picture(row.Object, art, 70);
            return Text(row.Object, text, TextStyles.Black(42));
        }
    });

    public static ListRow ListRow(SceneObject parent, string art, string title, string caption) => Add<ListRow>(parent, title, row =>
    {
        row.Sized(996, 164);
        row.Object.Add<Image>().Sprite = Boxes.ListRow();
        row.Picture = Picture(row.Object, art).At(22, 0, 116, 116, Alignment.MiddleLeft);
        // Starts 22 right of the picture, which ends at 138, and ends at 696 of 996.
        row.Title = Text(row.Object, title, TextStyles.RowTitle, TextAlign.Left).Fill(160, 36, 300, 77);
        row.Caption = Text(row.Object, caption, TextStyles.Small.In(Palette.Lilac), TextAlign.Left).Fill(160, 95, 300, 34);
        // Spans 500 to 970 and fills from the right, so up to 274 of content stays clear of title
        // and caption.
        row.Right = Row(row.Object, 22, Alignment.MiddleRight).Fill(500, 0, 26);
    });
}
