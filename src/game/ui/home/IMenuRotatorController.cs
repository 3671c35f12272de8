using Game.Shop;

namespace Game.MainMenu;

/// <summary>Knows the panels of the home screen and which of them is seen.</summary>
public interface IMenuRotatorController
{
    IMenuSubPanel? CurrentPanel { get; }

    IReadOnlyList<IMenuSubPanel> AvailablePanels { get; }

    /// <summary>Makes all panels ready, which hides them.</summary>
    void InitializePanels();

    /// <param name="availablePanels">From left to right.</param>
    void Configure(IReadOnlyList<IMenuSubPanel> availablePanels);

    Task OpenSubMenu(OpenMenuScreen message);

    /// <summary>Scrolls the shop to a section; nothing when the player has left it meanwhile.</summary>
    void JumpShop(StoreItemType itemToScroll);
}
