using Engine;

namespace Game.Theme;

/// <summary>A game to enter: its picture, what there is to win, and the button with the price.</summary>
public sealed class GameCard : Component
{
    public Label Title { get; set; } = null!;
    public Image Hero { get; set; } = null!;
    public Label Prize { get; set; } = null!;
    public Button Play { get; set; } = null!;
    public Label Price { get; set; } = null!;

    /// <summary>Only on large cards.</summary>
    public Button? Info { get; set; }

    /// <summary>Chips with grabs, time and experience; only on large cards.</summary>
    public LayoutGroup? Facts { get; set; }
}
