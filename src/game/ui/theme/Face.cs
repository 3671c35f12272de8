using Engine;

namespace Game.Theme;

/// <summary>A player's picture in its frame.</summary>
public sealed class Face : Component
{
    public Image Frame { get; set; } = null!;
    public Image Picture { get; set; } = null!;

    /// <summary>A border that the player has earned; lies over the frame, and is off without one.</summary>
    public Image Border { get; set; } = null!;

    /// <summary>Takes a picture from outside and gives it round corners. Its key tells it from others.</summary>
    public void Show(string key, Sprite picture) => Picture.Sprite = Boxes.Framed(key, picture, Corner, 4);

    internal float Corner { get; set; }
}
