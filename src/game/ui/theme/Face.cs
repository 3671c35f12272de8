using Engine;

namespace Game.Theme;

/// <summary>A player's picture in its frame.</summary>
public sealed class Face : Component
{
    public Image Frame { get; set; } = null!;
    public Image Picture { get; set; } = null!;
}
