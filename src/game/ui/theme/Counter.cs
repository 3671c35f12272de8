namespace Game.Ui;

/// <summary>A balance with its icon, and a plus to get more.</summary>
public sealed class Counter : Component
{
    public Label Amount { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Button? Plus { get; set; }
}
