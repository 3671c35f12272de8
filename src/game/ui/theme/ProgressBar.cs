namespace Game.Ui;

/// <summary>How much of something is done, 0 to 1, with a text in its middle.</summary>
public sealed class ProgressBar : Component
{
    float value;

    public Image Filled { get; set; } = null!;
    public Label Text { get; set; } = null!;

    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    protected override void OnResized() => Show();

    void Show()
    {
        Filled.Transform.SetSize(Axis.Horizontal, Transform.Rect.Width * value);
        Filled.Enabled = value > 0;
    }
}
