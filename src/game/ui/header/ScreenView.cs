using Engine;
using FenloLib.NavigationLayer;
using FenloLib.NavigationLayer.PopupManager.Abstraction;
using Game.Backend;
using Game.Session;
using Game.Shop;

namespace Game.MainMenu;

/// <summary>A full screen, with the header or without.</summary>
public abstract class ScreenView : GenericPopup
{
    [Inject]
    public IPopupController PopupController { get; set; } = null!;

    [Inject]
    public IPlayerManager PlayerManager { get; set; } = null!;

    [Inject]
    public INetworkStatusModel NetworkStatusModel { get; set; } = null!;

    [Inject]
    public IGuestDepositGate GuestDepositGate { get; set; } = null!;

    /// <summary>Set by the layout; null for screens without one.</summary>
    protected MenuTopHeader? MenuTopHeader { get; set; }

    public override void Initialise()
    {
        base.Initialise();
        MenuTopHeader?.Initialise(NavigationManager, PlayerManager, NetworkStatusModel, GuestDepositGate);
    }

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        MenuTopHeader?.TriggerAccessor();
    }
}
