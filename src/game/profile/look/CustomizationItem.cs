namespace Game.Profile;

/// <summary>An avatar or a frame in the list of those that there are.</summary>
public sealed partial class CustomizationItem : Component
{
    [Inject] readonly IIconsService iconsService = null!;

    readonly Latest request = new();
    PlayerItemModel? data;

    /// <summary>Its picture has come.</summary>
    public Action? Loaded { get; set; }

    public Action? Clicked { get; set; }

    public string Code => data!.Code;

    public bool IsLocked => data!.State != ItemState.Unlocked;

    public Sprite? Sprite { get; private set; }

    /// <summary>One that shows the item already stays as it is.</summary>
    public void Setup(PlayerItemModel item, FallbackCategory category)
    {
        var isKnown = item.ContentEquals(data);
        data = item;
        if (!isKnown)
            LoadSpriteAsync(item.Icon, category, request.Start()).Forget();
    }

    async Task LoadSpriteAsync(RemoteImageModel icon, FallbackCategory category, CancellationToken replaced)
    {
        ShowPicture(null);
        var sprite = await iconsService.GetSpriteAsync(icon, PopupContext.GetBusinessName(this), category, replaced);
        if (replaced.IsCancellationRequested || !IsAlive)
            return;
        ShowPicture(sprite);
        Loaded?.Invoke();
    }
}
