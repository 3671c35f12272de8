namespace Game.Ui;

public static partial class Build
{
    /// <summary>Words on plastic: as wide as they need unless placed.</summary>
    public static Button Button(SceneObject parent, string text, Tone tone, ButtonSize? size = null) => Button<Button>(parent, text, tone, size);

    /// <summary>The same with a button type of the app's own.</summary>
    public static T Button<T>(SceneObject parent, string text, Tone tone, ButtonSize? size = null)
        where T : Button, new()
    {
        var measures = size ?? ButtonSize.Large;
        var button = Plastic<T>(parent, text, tone, measures.Corner);
        var label = Text(ContentOf(button), text, ButtonText(tone, measures.Text));
        button.Sized(label.Transform.Rect.Width + measures.Padding * 2, measures.Height);
        label.Fill(measures.Padding / 2, 0, measures.Padding / 2);
        return button;
    }

    /// <summary>A square button with a glyph.</summary>
    public static Button IconButton(SceneObject parent, string art, Tone tone, float size = 96, float glyph = 58) => IconButton<Button>(parent, art, tone, size, glyph);

    public static T IconButton<T>(SceneObject parent, string art, Tone tone, float size = 96, float glyph = 58)
        where T : Button, new()
    {
        var button = Plastic<T>(parent, art, tone, 30).Sized(size, size);
        Picture(ContentOf(button), art).At(0, 0, glyph, glyph, Alignment.MiddleCenter);
        return button;
    }

    /// <summary>Steers as long as it is held: an arrow, turned clockwise from up.</summary>
    public static T HoldButton<T>(SceneObject parent, float turned)
        where T : Control, new()
    {
        var button = Plastic<T>(parent, "Hold", Tone.Blue, 52).Sized(178, 172);
        Picture(ContentOf(button), "i-arrow").At(0, 0, 104, 104, Alignment.MiddleCenter).Transform.LocalAngles = new(0, 0, -turned);
        return button;
    }

    /// <summary>The great red button that lets the claw down. Its <see cref="DropLook"/> has the grabs left.</summary>
    public static T DropButton<T>(SceneObject parent, string text)
        where T : Control, new()
    {
        var button = Add<T>(parent, "Drop").Sized(386, 386);
        var halo = button.Object.Add<Image>(light => light.TakesTouches = false);
        var face = Box(button.Object, Boxes.Dome(Tone.Red, 0), "Face").Fill();
        face.Object.Add<AlphaHitDetection>();
        var content = Group(button.Object, "Content");
        content.FillParent();
        Picture(content.Object, "claw-open").At(0, -36, 210, 210, Alignment.MiddleCenter);
        Text(content.Object, text, ButtonText(Tone.Red, 76)).At(0, 107, 300, 76, Alignment.MiddleCenter);
        button.Object.Add<PressMotion>(motion => (motion.Face, motion.Content, motion.Look, motion.Depth, motion.Tone) = (face, content, Boxes.Dome, 18, Tone.Red));
        var grabs = Badge(button.Object, "", Tone.Gold, 100).At(-10, -14, Alignment.UpperRight);
        grabs.Text.Style = grabs.Text.Style with { Size = 64 };
        button.Object.Add<DropLook>(look => (look.Halo, look.Grabs) = (halo, grabs.Text));
        return button;
    }

    /// <summary>An empty plastic button; what stands on its face goes into <see cref="ContentOf"/>.</summary>
    public static T Plastic<T>(SceneObject parent, string name, Tone tone, float corner, float lip = 14)
        where T : Control, new() => Plastic<T>(parent, name, tone, (t, sunk) => Boxes.Plastic(t, corner, lip, sunk));

    public static T Plastic<T>(SceneObject parent, string name, Tone tone, Func<Tone, float, Sprite> look)
        where T : Control, new()
    {
        var control = Add<T>(parent, name);
        var face = control.Object.Add<Image>();
        var content = Group(control.Object, "Content");
        content.FillParent();
        control.Object.Add<PressMotion>(motion => (motion.Face, motion.Content, motion.Look, motion.Tone) = (face, content, look, tone));
        if (control is Button)
            control.Object.Add<ButtonSound>();
        return control;
    }

    public static SceneObject ContentOf(Control control) => control.Object.Get<PressMotion>()!.Content.Object;

    /// <summary>Ink on gold, white with an outline on all other colours.</summary>
    public static TextStyle ButtonText(Tone tone, float size) =>
        tone == Tone.Gold ? TextStyles.Black(size).Pressed() : TextStyles.Black(size).Outlined();
}
