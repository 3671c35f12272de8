/*
 * Fills a row from an item's model. Show sets texts, amount and state at once, then starts
 * ShowPictureAsync, which may finish much later. The token from the row's Latest tells such a load
 * whether its result is still wanted.
 */
namespace Game.Items;

/// <summary>One kind of booster in the bag.</summary>
public sealed partial class InventoryItem : Component
{
    [Inject] readonly IIconsService icons = null!;

    readonly Latest pictures = new();
    PlayerItemModel? model;

    public void Show(PlayerItemModel item)
    {
        // Equal content keeps the present picture and starts no new load.
        if (item.ContentEquals(model))
            return;
        model = item;
        title.Text = (string.IsNullOrEmpty(item.Name) ? item.Code : item.Name).Replace('_', ' ');
        description.Text = item.Description ?? "";
        ShowAmount(item.Quantity);
        ShowState(item.State);
        ShowPictureAsync(item, pictures.Start()).Forget();
    }

    protected override void OnDestroy() => pictures.Stop();

    async Task ShowPictureAsync(PlayerItemModel item, CancellationToken thisPicture)
    {
        // Clears the previous item's picture before the wait below. A locked or coming item
        // without a silhouette falls through to its regular icon.
        picture.Sprite = item.State == ItemState.Unlocked ? null : SilhouetteOf(item.Code);
        picture.Enabled = picture.Sprite is not null;
        if (picture.Enabled)
            return;
        var icon = await icons.GetSpriteAsync(item.Icon, PopupContext.GetBusinessName(this), FallbackCategory.Boosters, thisPicture);
        if (!thisPicture.IsCancellationRequested)
            (picture.Sprite, picture.Enabled) = (icon, true);
    }

    static void OpenShop() => Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Booster));
}
