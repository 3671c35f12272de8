/*
 * Loads a pack's picture in the background and fits it into the space of this component. Create
 * must build it, since only there the image field is set; Show then picks a fallback category and
 * starts the load, and disabling stops it.
 */
namespace Game.Shop;

/// <summary>The picture of a pack, whole and in its proportions, or the built-in one that comes closest.</summary>
public sealed class PackPicture : Component
{
    [Inject] readonly IIconsService icons = null!;

    readonly Latest loading = new();
    Image image = null!;

    public static PackPicture Create(SceneObject parent)
    {
        var room = Build.Group(parent, "Picture").Object.Add<PackPicture>();
        room.image = Build.Picture(room.Object, "default");
        return room;
    }

    public void Show(ShopBundleModel pack, StoreItemType kind) => ShowAsync(pack, kind switch
    {
        StoreItemType.Deposit => pack.Items.Count > 0 ? pack.Items[0].Code.ToFallbackCategory() : FallbackCategory.Cash,
        StoreItemType.Booster => FallbackCategory.Boosters,
        _ => FallbackCategory.ShopItem,
    }).Forget();

    protected override void OnDisable() => loading.Stop();

    async Task ShowAsync(ShopBundleModel pack, FallbackCategory fallback)
    {
        var token = loading.Start();
        // Hidden until the new sprite arrives, so a former pack's picture does not show meanwhile;
        // a null sprite leaves it hidden.
        image.Enabled = false;
        var sprite = await icons.GetSpriteAsync(pack.Image, PopupContext.GetBusinessName(this), fallback, token);
        if (sprite is null || token.IsCancellationRequested)
            return;
        (image.Sprite, image.Enabled) = (sprite, true);
        // The smaller ratio keeps proportions: a 100 by 100 sprite in 200 by 100 gives ratios 2
        // and 1, so it stays 100 by 100.
        var room = Transform.Rect.Size / sprite.Size;
        image.At(0, 0, sprite.Size.X * Math.Min(room.X, room.Y), sprite.Size.Y * Math.Min(room.X, room.Y), Alignment.MiddleCenter);
    }
}
