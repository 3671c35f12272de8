namespace Game.Items;

/// <summary>Opens the player's bag.</summary>
public readonly record struct OpenInventory(PushMode PushMode) : IScreenSort;

/// <summary>The boosters that the player owns, and those that he could.</summary>
public sealed partial class InventoryPanel : ScreenView
{
    [Inject] readonly IPlayerItemsResource playerItems = null!;

    readonly PlayerCall call = new();
    readonly Latest players = new();
    CancellationToken player;

    public override string BusinessName => "Inventory";

    protected override void OnReady()
    {
        player = players.Start();
        this.Listen<OpenInventory>(message =>
        {
            // First: it would close what the update may have to say.
            OpenAsync(message.PushMode).Forget();
            UpdateAsync().Forget();
        });
        this.Listen<UserLoggedOut>(_ => Empty());
    }

    // What was asked for him must not fill the next player's bag.
    void Empty()
    {
        player = players.Start();
        Clear();
    }

    async Task UpdateAsync()
    {
        var answer = await call.Ask(limit => playerItems.GetInventory(1, 100, limit), player, withSpinner: !HasContent);
        if (answer is { Success: true, Data: { } items })
            Show(items.AvailableItems);
        else if (!HasContent && !call.IsRunning)
            ShowFailure();
    }
}
