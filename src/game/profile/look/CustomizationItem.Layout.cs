/*
 * Builds the tile of an avatar or a frame and shows its state. ShowPicture sets the picture and
 * the padlock, SetSelected the tick and the tile. Both read IsLocked, which needs the data that
 * Setup stores, so neither may run before it.
 */
namespace Game.Profile;

public sealed partial class CustomizationItem
{
    public const float Size = 228;

    const float Corner = 40;

    Image tile = null!, picture = null!, tick = null!, padlock = null!;
    bool fillsTile;

    /// <param name="fillsTile">Avatars do; a frame keeps clear of the edges.</param>
    public static CustomizationItem Create(bool fillsTile) => new SceneObject("Item").Add<CustomizationItem>(item =>
    {
        var place = item.Sized(Size, Size).Object;
        item.fillsTile = fillsTile;
        item.tile = Build.Box(place, Boxes.Tile(RewardState.Waiting), "Tile").Fill();
        var margin = fillsTile ? 0 : 18;
        item.picture = Build.Picture(place, "avatar-hidden").Fill(margin, margin, margin, margin);
        item.padlock = Build.Picture(place, "lock").At(0, 0, 90, 90, Alignment.MiddleCenter);
        item.tick = Build.Picture(place, "done").At(-32, -34, 92, 92, Alignment.UpperRight);
        // Looks up Clicked at the time of the click, so the list can set another handler each time
        // it takes the item from the pool.
        place.Add<Button>().Clicked += () => item.Clicked?.Invoke();
        place.Add<ButtonSound>();
        place.Add<AnimatedButton>();
    });

    public void SetSelected(bool isSelected)
    {
        tick.Enabled = isSelected;
        tile.Sprite = isSelected ? Boxes.ChosenTile() : Boxes.Tile(IsLocked ? RewardState.Taken : RewardState.Waiting);
    }

    /// <summary>
    /// Null empties the tile while a picture loads, but the padlock is right from the start.
    /// </summary>
    void ShowPicture(Sprite? sprite)
    {
        // Keeps the picture as it came, without the rounded frame made for the tile below; this is
        // the one the page's preview gets.
        Sprite = sprite;
        padlock.Enabled = IsLocked;
        picture.Enabled = sprite is not null;
        picture.Sprite = sprite is not null && fillsTile ? Boxes.Framed($"{Code} {sprite.GetHashCode()}", sprite, Corner, 5, 5) : sprite;
        picture.Color = Palette.White.WithAlpha(IsLocked ? 0.38f : 1);
    }
}
