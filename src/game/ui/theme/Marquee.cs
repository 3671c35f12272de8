namespace Game.Ui;

/// <summary>The head of every menu: who plays, what they own, and the tools.</summary>
public sealed class Marquee : Component
{
    public Button Profile { get; set; } = null!;
    public Face Face { get; set; } = null!;
    public ProgressBar Level { get; set; } = null!;
    public Counter Cash { get; set; } = null!;
    public Counter Gems { get; set; } = null!;
    public Button Bag { get; set; } = null!;
    public Button Settings { get; set; } = null!;

    /// <summary>Takes the place of the settings on pages that can be left; off at first.</summary>
    public Button Close { get; set; } = null!;
}
