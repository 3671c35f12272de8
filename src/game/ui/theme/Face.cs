namespace Game.Ui;

/// <summary>A player's picture in its frame.</summary>
public sealed class Face : Component
{
    public Image Frame { get; set; } = null!;
    public Image Picture { get; set; } = null!;

    /// <summary>What the player has earned for a frame.</summary>
    public Image Border { get; set; } = null!;

    /// <summary>Takes a picture from outside and gives it round corners. Its key tells it from others.</summary>
    public void Show(string key, Sprite picture) => Picture.Sprite = Boxes.Framed(key, picture, Corner, 4);

    /// <summary>A picture of the app's own, in the plain frame.</summary>
    public void ShowPlain(string art)
    {
        Show(art, Build.Art(art)!);
        ShowBorder(null);
    }

    /// <summary>A border takes the place of the plain frame.</summary>
    public void ShowBorder(Sprite? border) => (Border.Sprite, Border.Enabled, Frame.Enabled) = (border, border is not null, border is null);

    internal float Corner { get; set; }
}
