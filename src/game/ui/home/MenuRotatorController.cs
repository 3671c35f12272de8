namespace Game.MainMenu;

/// <summary>Knows the panels of the home screen and which of them is seen.</summary>
public interface IMenuRotatorController
{
    IMenuSubPanel? CurrentPanel { get; }

    IReadOnlyList<IMenuSubPanel> AvailablePanels { get; }

    /// <param name="availablePanels">From left to right.</param>
    void Configure(IReadOnlyList<IMenuSubPanel> availablePanels);

    Task OpenSubMenu(OpenMenuScreen message);

    /// <summary>Scrolls the shop to a section; nothing when the player has left it meanwhile.</summary>
    void JumpShop(StoreItemType itemToScroll);
}

public sealed class MenuRotatorController : IMenuRotatorController
{
    Dictionary<Type, IMenuSubPanel> panelMap = [];

    public IMenuSubPanel? CurrentPanel { get; private set; }

    public IReadOnlyList<IMenuSubPanel> AvailablePanels { get; private set; } = [];

    public void Configure(IReadOnlyList<IMenuSubPanel> availablePanels)
    {
        panelMap = availablePanels.ToDictionary(panel => panel.GetType());
        AvailablePanels = availablePanels;
    }

    public async Task OpenSubMenu(OpenMenuScreen message)
    {
        if (CurrentPanel?.GetType() == message.PopupType)
            return;
        if (!panelMap.TryGetValue(message.PopupType, out var panel))
            throw new InvalidOperationException($"Panel of type {message.PopupType.Name} is not part of menu");
        await TransitionToPanelAsync(panel);
    }

    public void JumpShop(StoreItemType itemToScroll) => (CurrentPanel as ShopSubPanel)?.ForceJump(itemToScroll);

    async Task TransitionToPanelAsync(IMenuSubPanel newPanel)
    {
        if (CurrentPanel is { } current)
        {
            var movesRight = newPanel.Priority > current.Priority;
            current.ChangeOutDirection(movesRight ? PopupAnimations.ComeFromLeft : PopupAnimations.ComeFromRight);
            newPanel.ChangeInDirection(movesRight ? PopupAnimations.ComeFromRight : PopupAnimations.ComeFromLeft);
            current.OnClose().Forget();
        }
        // Before it stands: who opens another one meanwhile closes this one.
        CurrentPanel = newPanel;
        await newPanel.OnShow();
    }
}
