namespace Game.Items;

/// <summary>Opens the player's bag.</summary>
public readonly record struct OpenInventory(PushMode PushMode) : IScreenSort;

/// <summary>The boosters that the player owns, and those that he could.</summary>
public sealed partial class InventoryPanel : ScreenView
{
    [Inject] readonly IPlayerItemsResource playerItems = null!;

    readonly Latest loads = new();

    public override string BusinessName => "Inventory";

    protected override void OnReady()
    {
        OpenOn<OpenInventory>(_ => UpdateAsync().Forget());
        this.Listen<UserLoggedOut>(_ => Empty());
    }

    // What was asked for him must not fill the next player's bag.
    void Empty()
    {
        loads.Stop();
        Clear();
    }

    async Task UpdateAsync()
    {
        // An answer that is still under way may be older than what the player has just bought or used.
        var answer = await new PlayerCall().Ask(limit => playerItems.GetInventory(1, 100, limit), loads.Start(), withSpinner: !HasContent);
        if (answer is { Success: true, Data: { } items })
            Show(items.AvailableItems);
        else if (!HasContent)
            ShowFailure();
    }
}
