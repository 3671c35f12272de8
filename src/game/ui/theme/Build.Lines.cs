namespace Game.Ui;

public static partial class Build
{
    const float LineRoom = 128, SignSize = 82;

    /// <summary>A panel of lines, which stand below each other and are parted by grooves.</summary>
    public static SceneObject LineGroup(SceneObject parent)
    {
        var lines = Column(parent, 0);
        (lines.Padding, lines.SharesRoom) = (new(32, 12, 40, 12), Axes.Horizontal);
        lines.Object.Add<Image>().Sprite = Boxes.Panel();
        return lines.Object;
    }

    /// <summary>An empty line of a group.</summary>
    public static SceneObject Line(SceneObject group, string name = "Line")
    {
        var isFirst = group.Transform.Children.Count == 0;
        var line = Group(group, name).Object;
        line.Add<LayoutElement>(element => element.PreferredSize = new(-1, LineRoom));
        if (!isFirst)
            Across(Box(line, Boxes.Groove(), "Groove"), -7, 7);
        return line;
    }

    /// <summary>A line that leads somewhere; all of it is the button.</summary>
    public static Button LineButton(SceneObject group, string art, string key, bool withArrow = true)
    {
        var button = LineButton(Line(group, key));
        LineWords(button.Object, art, key);
        if (withArrow)
            LineArrow(button.Object);
        return button;
    }

    /// <summary>Covers a line, with a shade while it is pressed; what stands on the line goes into it.</summary>
    public static Button LineButton(SceneObject line) => Add<Button>(line, "Press", button =>
    {
        button.Fill();
        button.Target = Box(button.Object, Boxes.Flat(Palette.Ink.WithAlpha(0.2f), 36), "Shade").Fill(-16, 0, -16);
        button.Colors = new(Color.White.WithAlpha(0), Color.White, Color.White.WithAlpha(0));
        button.Object.Add<ButtonSound>();
    });

    /// <summary>A line with a switch; a tap anywhere on it turns it.</summary>
    public static Toggle LineSwitch(SceneObject group, string art, string key)
    {
        var button = LineButton(group, art, key, withArrow: false);
        var toggle = Toggle(button.Object).At(7, 0, Alignment.MiddleRight);
        foreach (var part in toggle.Object.AllInChildren<Image>())
            part.TakesTouches = false;
        button.Clicked += () =>
        {
            if (toggle.IsUsable)
                toggle.IsOn = !toggle.IsOn;
        };
        return toggle;
    }

    public static void LineWords(SceneObject line, string art, string key)
    {
        var well = Box(line, Boxes.Well(26), "Sign").Sized(SignSize, SignSize);
        Picture(well.Object, art).At(0, 0, 52, 52, Alignment.MiddleCenter);
        LineWords(line, well, key);
    }

    public static void LineWords(SceneObject line, Image sign, string key)
    {
        sign.At(0, 0, SignSize, SignSize, Alignment.MiddleLeft);
        Text(line, "", TextStyles.Black(44), TextAlign.Left).Says(key).Fill(SignSize + 28, 0, 190);
    }

    public static void LineArrow(SceneObject line) =>
        Picture(line, "i-forward").At(8, 0, 46, 46, Alignment.MiddleRight).Color = Palette.White.WithAlpha(0.75f);
}
