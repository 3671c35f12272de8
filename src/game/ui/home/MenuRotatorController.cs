using Engine;
using FenloLib.NavigationLayer;
using Game.Shop;

namespace Game.MainMenu;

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

    public void InitializePanels()
    {
        foreach (var panel in AvailablePanels)
            panel.Initialise();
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
