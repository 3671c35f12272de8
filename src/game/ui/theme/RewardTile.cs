/*
 * Setting State swaps only the tile's sprite, which Boxes picks; Picture and Amount stay as they
 * are.
 */
namespace Game.Ui;

/// <summary>Something to win, with its amount.</summary>
public sealed class RewardTile : Component
{
    public Image Tile { get; set; } = null!;
    public Image Picture { get; set; } = null!;
    public Label Amount { get; set; } = null!;

    public RewardState State { set => Tile.Sprite = Boxes.Tile(value); }
}
