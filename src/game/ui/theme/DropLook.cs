namespace Game.Ui;

/// <summary>The light behind the drop button while it can be pressed, and the number of grabs on it.</summary>
public sealed class DropLook : Component
{
    static readonly Color rest = Color.Hex(0xFF4757, 0.63f);

    public Image Halo { get; set; } = null!;
    public Label Grabs { get; set; } = null!;

    /// <summary>The next grab counts double: the light pulses in gold.</summary>
    public bool IsArmed { get; set; }

    protected override void OnFrame()
    {
        Halo.Enabled = Object.Get<Control>()!.Interactable;
        Halo.Sprite = Boxes.Halo(IsArmed ? Palette.Gold : rest);
        Halo.Color = Palette.White.WithAlpha(IsArmed ? 0.7f + 0.3f * MathF.Sin((float)(Clock.Now * Math.Tau)) : 1);
    }
}
