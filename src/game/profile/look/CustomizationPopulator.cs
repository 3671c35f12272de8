namespace Game.Profile;

/// <summary>All avatars or all frames, those that the player may not use yet among them.</summary>
public sealed partial class CustomizationPopulator : Component
{
    const int MostItems = 100;

    static readonly Template<CustomizationItem> avatarTemplate = new("Avatar", () => CustomizationItem.Create(fillsTile: true));
    static readonly Template<CustomizationItem> borderTemplate = new("Border", () => CustomizationItem.Create(fillsTile: false));

    [Inject] readonly IPlayerItemsResource playerItemsResource = null!;
    [Inject] readonly IPlayerManager playerManager = null!;

    // What the back end said last; shown at once while it is asked again.
    readonly Dictionary<CustomizationCategory, IReadOnlyList<PlayerItemModel>> known = [];
    readonly List<CustomizationItem> items = [];
    readonly Latest request = new();
    CustomizationCategory category;
    string? chosenCode;

    /// <summary>An item was chosen, or the picture of the chosen one has come.</summary>
    public event Action<CustomizationCategory, CustomizationItem>? ItemClicked;

    /// <summary>Begins with what the player wears. The last call counts, however late the answers come.</summary>
    public async Task ShowCategory(CustomizationCategory wanted)
    {
        var replaced = request.Start();
        if (category != wanted)
            UnPopulate();
        category = wanted;
        chosenCode = playerManager.GetPlayerSelectedCodeForCategory(category);
        Populate(known.GetValueOrDefault(category, []));
        ShowWaiting(items.Count == 0);

        var answer = await ShortWait.For(GetItemsModel, replaced);
        if (replaced.IsCancellationRequested || !IsAlive)
            return;
        if (answer is { Success: true, Data: { } fetched })
            Populate(known[category] = [.. fetched.AvailableItems.Where(BelongsHere).DistinctBy(item => item.Code)]);
        else
            Debug.LogWarning($"Failed to load cosmetic items: {answer.ErrorMessage}");
        ShowWaiting(false);
        ShowNoData(items.Count > 0 ? null : answer.Success ? LocKeys.Profile.NoItems : LocKeys.Error.ServerUnavailable);
    }

    /// <summary>The next player has a wardrobe of his own.</summary>
    public void Clear()
    {
        request.Stop();
        known.Clear();
        UnPopulate();
    }

    Task<Response<PlayerItemsModel>> GetItemsModel(CancellationToken limit) => category == CustomizationCategory.Avatars
        ? playerItemsResource.GetAvatars(1, MostItems, limit)
        : playerItemsResource.GetBorders(1, MostItems, limit);

    bool BelongsHere(PlayerItemModel item) =>
        (category == CustomizationCategory.Avatars ? "avatar" : "border").Equals(item.Group, StringComparison.OrdinalIgnoreCase);

    void Populate(IReadOnlyList<PlayerItemModel> models)
    {
        while (items.Count > models.Count)
            GiveBack(items[^1]);
        while (items.Count < models.Count)
            items.Add(Take());
        foreach (var (i, model) in models.Index())
            items[i].Setup(model, category == CustomizationCategory.Avatars ? FallbackCategory.Avatar : FallbackCategory.Border);
        ShowChosen();
    }

    CustomizationItem Take()
    {
        var item = PoolManager.InstantiatePooledObject(category == CustomizationCategory.Avatars ? avatarTemplate : borderTemplate, scroll.Content);
        item.Clicked = () => OnItemClicked(item);
        item.Loaded = () => Tell(item);
        return item;
    }

    void GiveBack(CustomizationItem item)
    {
        items.Remove(item);
        // A picture that is still on its way to it is nobody's choice any more.
        item.Loaded = null;
        PoolManager.Return(item);
    }

    void UnPopulate()
    {
        foreach (var item in items.ToArray())
            GiveBack(item);
    }

    void OnItemClicked(CustomizationItem item)
    {
        if (item.IsLocked)
        {
            ShowLockedTooltip(item);
            return;
        }

        chosenCode = item.Code;
        ShowChosen();
    }

    void ShowChosen()
    {
        foreach (var item in items)
        {
            item.SetSelected(item.Code == chosenCode && !item.IsLocked);
            Tell(item);
        }
    }

    void Tell(CustomizationItem item)
    {
        if (item.Code == chosenCode && !item.IsLocked)
            ItemClicked?.Invoke(category, item);
    }
}
