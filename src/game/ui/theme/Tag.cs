using Engine;

namespace Game.Theme;

/// <summary>A small surface, as wide as its few words and the picture before them.</summary>
public sealed class Tag : Component
{
    public Label Text { get; set; } = null!;
    public Image? Picture { get; set; }
}
