namespace Game.Ui;

public static partial class Build
{
    internal const float TongueHeight = 96, TongueOverlap = 22;

    const float CaptionRoom = 55, RoomForReason = 100, LineHeight = 124, OptionHeight = 104;

    /// <summary>A field to type in with its caption, as high as <see cref="FormFieldHeight"/>; several stand in a column without gaps.</summary>
    /// <param name="height">Of the paper; from two lines on the text may have several.</param>
    public static FormField FormField(SceneObject parent, string caption, string hint, float height = LineHeight) => Add<FormField>(parent, caption, form =>
    {
        form.Object.Add<LayoutElement>(element => element.PreferredSize = new(-1, FormFieldHeight(height)));
        var head = Caption(form.Object, caption);
        form.Star = Text(head.Object, "*", TextStyles.Label.In(Color.Hex(0xFF9AA6))).Object;
        form.Star.IsActive = false;
        form.Tongue = Box(form.Object, Boxes.Tongue(), "Reason");
        var tongue = form.Tongue.Transform;
        (tongue.AnchorMin, tongue.AnchorMax, tongue.Pivot, tongue.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), new(-28, TongueHeight));
        tongue.AnchoredPosition = new(0, -CaptionRoom);
        Picture(form.Tongue.Object, "i-info").At(26, 45, 42, 42);
        form.Reason = Text(form.Tongue.Object, "", TextStyles.Label, TextAlign.Left).Fill(82, 40, 26, 8);
        form.Tongue.Object.IsActive = false;

        form.Input = Field(form.Object, "");
        form.Input.Changed += _ => form.Refusal = null;
        Across(form.Input, CaptionRoom, height);
        form.Input.Placeholder!.Get<Label>()!.Says(hint);
        form.Tick = Picture(form.Input.Object, "done").At(28, 0, 64, 64, Alignment.MiddleRight);
        form.Tick.Object.IsActive = false;
        if (height < LineHeight * 2)
            return;
        var sentences = TextStyles.Reading.In(Palette.Ink) with { Size = 44, LineHeight = 1.3f };
        (form.Input.MultiLine, form.Input.TextLabel.Style) = (true, sentences);
        form.Input.TextArea.OffsetMin = new(38, 34);
        form.Input.TextArea.OffsetMax = new(-38, -34);
        var words = form.Input.Placeholder!.Get<Label>()!;
        (words.Align, words.Style, words.Wraps) = (TextAlign.UpperLeft, sentences.In(Palette.Hint), true);
        words.Fill(38, 34, 38, 34);
    });

    /// <summary>A field whose text is chosen from a list, with the same measures.</summary>
    public static CustomDropdown Dropdown(SceneObject parent, string caption, string hint, params IEnumerable<string> choices) => Add<CustomDropdown>(parent, caption, form =>
    {
        form.Object.Add<LayoutElement>(element => element.PreferredSize = new(-1, FormFieldHeight()));
        Caption(form.Object, caption);
        form.Toggle = Across(Add<Button>(form.Object, "Choice"), CaptionRoom, LineHeight);
        form.Toggle.Object.Add<ButtonSound>();
        form.Paper = form.Toggle.Object.Add<Image>(paper => paper.Sprite = Boxes.Field(isFocused: false, isWrong: false));
        form.Choice = Text(form.Toggle.Object, "", FieldText, TextAlign.Left).Fill(38, 0, 110);
        form.Arrow = Picture(form.Toggle.Object, "i-down").At(28, 0, 56, 56, Alignment.MiddleRight).Transform;

        // On a canvas of its own, over the fields below.
        var list = Column(form.Object, 0).Object;
        list.Add<Canvas>(canvas => canvas.OverridesOrder = true);
        list.Add<Image>().Sprite = Boxes.Options();
        var rows = choices.Select(key =>
        {
            var row = Add<Button>(list, key);
            row.Object.Add<LayoutElement>(element => element.PreferredSize = new(0, OptionHeight));
            row.Object.Add<ButtonSound>();
            return (row, row.Object.Add<Image>(), Text(row.Object, "", FieldText with { Size = 42 }, TextAlign.Left).Says(key).Fill(28, 0, 28), key);
        }).ToArray();
        list.Get<LayoutGroup>()!.Padding = new(14);
        list.Get<LayoutGroup>()!.SharesRoom = Axes.Horizontal;
        form.List = Across(list.Get<LayoutGroup>()!, CaptionRoom + LineHeight - 3, rows.Length * OptionHeight + 28).Transform;
        form.List.SetPivot(new(0.5f, 1), keepPlace: true);
        (form.Rows, form.Hint) = (rows, hint);
    });

    /// <summary>Caption, paper, and the room that is kept free for a reason, so that nothing moves when one comes.</summary>
    public static float FormFieldHeight(float height = LineHeight) => CaptionRoom + height + RoomForReason;

    // Above a field; a star may follow the words.
    static LayoutGroup Caption(SceneObject parent, string key)
    {
        var head = Row(parent, 8, Alignment.MiddleLeft).At(10, 0, 700, 38);
        Text(head.Object, "", TextStyles.Label, TextAlign.Left).Says(key);
        return head;
    }

    /// <summary>From the left edge of its parent to the right one.</summary>
    internal static T Across<T>(T component, float y, float height)
        where T : Component
    {
        var rect = component.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(1, 1), new(0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(0, height), new(0, -y - height / 2));
        return component;
    }
}
