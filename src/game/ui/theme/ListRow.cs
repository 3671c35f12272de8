namespace Game.Ui;

/// <summary>A row of a list: picture, title over caption, and room for chips at the right.</summary>
public sealed class ListRow : Component
{
    public Image Picture { get; set; } = null!;
    public Label Title { get; set; } = null!;
    public Label Caption { get; set; } = null!;
    public LayoutGroup Right { get; set; } = null!;
}
