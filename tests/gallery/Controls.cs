/*
 * Shows the controls in rows, with a caption on the left and the examples beside it. States builds
 * the rows of buttons, one column for each state, and the rows below are placed by hand. Where a
 * control is as wide as its text, the next one is placed from its right edge by means of Right, so
 * it has to be built and placed first. Some states are set a turn of the loop later, because they
 * need a control that is awake.
 */
using static Game.Ui.Build;

/// <summary>Every control in its states, as the style guide shows them.</summary>
static class Controls
{
    /// <summary>
    /// The area beside the captions, from 296 to 1036. Three columns of 226.7 with gaps of 30 fill
    /// it, which gives the step of 256.7 used below, and so do two of 355 with one gap.
    /// </summary>
    const float Left = 296, Room = 740;

    public static void Build(SceneObject page)
    {
        Backdrop(page);
        Text(page, "BUTTONS", TextStyles.Small.In(Palette.Sun), TextAlign.Left).At(44, 38, 222, 34);
        foreach (var (i, state) in new[] { "normal", "pressed", "disabled" }.Index())
            Text(page, state, TextStyles.Small.In(Palette.Lilac)).At(Left + i * 256.7f, 38, 242, 34);

        States(page, 90, "Primary", () => Button(page, "PLAY", Tone.Gold));
        States(page, 262, "Secondary", () => Button(page, "Close", Tone.Blue));
        States(page, 434, "Money in or out, claim", () => Button(page, "$10.00", Tone.Green));
        States(page, 606, "Danger", () => Button(page, "Delete", Tone.Red));
        States(page, 778, "Hold button", () => HoldButton<Button>(page, 0));

        Caption(page, 998, 110, "Small, icon");
        var more = Button(page, "More", Tone.Blue, ButtonSize.Medium).At(294, 998);
        // The width of "More" depends on its text, so this starts 28 behind its measured edge.
        var claim = Button(page, "Claim", Tone.Green, ButtonSize.Small).At(Right(more) + 28, 1008);
        IconButton(page, "i-gear", Tone.Grape).At(Right(claim) + 28, 998);
        // The icon buttons stand 124 apart, counted from the same edge: 28, 152, 276.
        IconButton(page, "i-close", Tone.Red).At(Right(claim) + 152, 998);
        IconButton(page, "i-info", Tone.Blue).At(Right(claim) + 276, 998);

        Caption(page, 1142, 116, "Tabs");
        Tabs(page, ("cash", "CASH", Tone.Green), ("gem", "GEMS", Tone.Pink)).At(Left, 1142, Room, 116);

        Caption(page, 1292, 76, "Counter, chip, badge");
        Counter(page, "cash", "$125.50").At(310, 1292, 300, 76);
        var chip = Chip(page, "clock", "60 s").At(640, 1296);
        var count = Badge(page, "3").At(Right(chip) + 30, 1302);
        Badge(page, "-43%", Tone.Gold).At(Right(count) + 30, 1302);

        Caption(page, 1402, 60, "Progress");
        ProgressBar(page, 0.62f, "620XP / 1000XP", true).At(Left, 1402, 355, 60);
        ProgressBar(page, 0.45f, "45%").At(681, 1402, 355, 60);

        Caption(page, 1496, 124, "Input: hint, focus");
        Field(page, "Nickname").At(Left, 1496, 355, 124);
        var typed = Field(page, "Nickname").At(681, 1496, 355, 124);
        typed.Text = "PixelFox";
        // Focus comes after the text, so the field shows both at once.
        typed.Focus();

        Caption(page, 1646, 124, "Input: error");
        var wrong = Field(page, "Nickname").At(Left, 1646, 250, 124);
        wrong.Text = "Px";
        wrong.Object.Get<FieldLook>()!.IsWrong = true;
        Notice(page, "Use 4 to 12 characters").At(576, 1670);

        Caption(page, 1804, 108, "Toggle, toast");
        Toggle(page, true).At(Left, 1812);
        Toggle(page).At(494, 1812);
        Toast(page, "done", "Saved").At(692, 1804);

        Caption(page, 1946, 164, "List row");
        var row = ListRow(page, "medal-gold", "GOLD RUSH", "21/12/2026").At(Left, 1946, Room, 164);
        // The chip becomes a child of the row's right end, which places it, so it has no At of its
        // own.
        Chip(row.Right.Object, "cash", "$25");
    }

    /// <summary>
    /// Takes a function instead of a control because each of the three states needs a control of
    /// its own.
    /// </summary>
    static void States(SceneObject page, float y, string caption, Func<Control> build)
    {
        for (var i = 0; i < 3; i++)
        {
            var control = build();
            // The control's own height, read before At sets the size. Only the width is forced to
            // that of the column.
            var height = control.Transform.Rect.Height;
            // One caption serves the whole row. It needs the height of a control, so it waits for
            // the first one.
            if (i == 0)
                Caption(page, y, height + 14, caption);
            control.At(Left + i * 256.7f, y, 226.7f, height);
            // A press needs a control that is awake.
            if (i == 1)
                Loop.Post(() => control.PointerDown(new PointerEvent(default)));
            // Only the last column. The first stays as it was built.
            if (i == 2)
                control.Interactable = false;
        }
    }

    static void Caption(SceneObject page, float y, float height, string text) =>
        Reading(page, text, TextStyles.Small.In(Palette.Lilac), TextAlign.Left).At(44, y, 222, height);

    /// <summary>
    /// The anchored position is taken as the middle of the control, so half the width leads to the
    /// edge: a control 200 wide around 400 ends at 500.
    /// </summary>
    static float Right(Component component) => component.Transform.AnchoredPosition.X + component.Transform.Rect.Width / 2;
}
