namespace Game.Ui;

/// <summary>The tall panel of a form: title, close button, fields below each other, and at its foot the one way on. It makes room for an on-screen keyboard.</summary>
public sealed class FormSheet : Component
{
    const float Margin = 52;

    CanvasGroup rope = null!;

    public Button Close { get; private set; } = null!;

    /// <summary>Takes the fields.</summary>
    public SceneObject Form => field ??= AddForm();

    public static FormSheet Create(GenericPopup popup, float height, string title) =>
        Build.Box(popup.PanelCanvasGroup.Object, Boxes.Panel(72), "Form").At(0, 226, 1008, height, Alignment.UpperCenter).Object.Add<FormSheet>(sheet =>
        {
            sheet.rope = Build.Mascot(sheet.Object, 196).Object.Add<CanvasGroup>(group => group.Alpha = 0);
            Build.Text(sheet.Object, "", TextStyles.DialogHeading).Says(title).At(0, 62, 800, 78, Alignment.UpperCenter);
            sheet.Close = Build.IconButton(sheet.Object, "i-close", Tone.Red).At(-14, -30, Alignment.UpperRight);
            sheet.Object.Add<KeyboardPanelAdjuster>();
        });

    /// <summary>The golden button; dull until the form is complete.</summary>
    public Button AddWayOn(string key) =>
        Build.Button(Object, "", Tone.Gold, new(148, 46, 40, 60)).Says(key).At(0, 64, 1008 - Margin * 2, 148, Alignment.LowerCenter);

    // While the sheet is still below the screen, it would hang there alone.
    protected override void OnLateFrame()
    {
        var panel = Transform.Parent!;
        rope.Alpha = Math.Clamp(4 + 4 * panel.AnchoredPosition.Y / panel.Rect.Height, 0, 1);
    }

    SceneObject AddForm()
    {
        var form = Build.Column(Object, 0).Fill(Margin, 186, Margin);
        form.SharesRoom = Axes.Horizontal;
        return form.Object;
    }
}
