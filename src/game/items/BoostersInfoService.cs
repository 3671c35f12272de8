namespace Game.Items;

/// <summary>What a booster does, in words and with its picture.</summary>
public sealed record BoosterInfoModel(string? Name, string? Description, RemoteImageModel Image);

public interface IBoostersInfoService
{
    /// <summary>Every booster there is, in the back end's order; none when the back end does not say.</summary>
    Task<IReadOnlyList<BoosterInfoModel>> GetAsync(CancellationToken token = default);
}

/// <summary>Keeps the descriptions of the boosters at hand, pictures included, for whoever wants to show them.</summary>
public sealed class BoostersInfoService(IPlayerItemsResource playerItems, IIconsService icons, CancellationToken ended) : IBoostersInfoService, IOnStart
{
    readonly Latest loads = new(ended);
    IReadOnlyList<BoosterInfoModel>? boosters;
    Task loading = Task.CompletedTask;

    public void Start()
    {
        Mediator.Subscribe<UserLoggedIn>(_ =>
        {
            boosters = null;
            Reload();
        }, ended);
        Mediator.Subscribe<UserLoggedOut>(_ => Drop(), ended);
        // The back end describes them in the player's language.
        Mediator.Subscribe<LocalizationChanged>(_ => Drop(), ended);
        Mediator.Subscribe<InventoryUpdated>(_ => Reload(), ended);
    }

    public async Task<IReadOnlyList<BoosterInfoModel>> GetAsync(CancellationToken token)
    {
        if (boosters is null && loading.IsCompleted)
            Reload();
        // One that was started meanwhile knows better.
        while (!loading.IsCompleted)
            await loading.WaitAsync(token);
        return boosters ?? [];
    }

    void Drop()
    {
        loads.Stop();
        (boosters, loading) = (null, Task.CompletedTask);
    }

    void Reload() => loading = LoadAsync(loads.Start());

    async Task LoadAsync(CancellationToken thisLoad)
    {
        try
        {
            var inventory = await ShortWait.For(limit => playerItems.GetInventory(1, 100, limit), thisLoad);
            if (thisLoad.IsCancellationRequested)
                return;
            if (inventory is { Success: true, Data: { } items })
            {
                boosters = [.. items.AvailableItems.Select(item => new BoosterInfoModel(item.Name, item.Description, item.Icon))];
                Task.WhenAll(boosters.Select(booster => icons.PreloadAsync(booster.Image, FallbackCategory.Boosters, thisLoad))).Forget();
            }
            else
            {
                Debug.LogWarning("BoostersInfoService: failed to load inventory. " + inventory.ErrorMessage);
            }
        }
        catch (OperationCanceledException) when (thisLoad.IsCancellationRequested)
        {
        }
    }
}
