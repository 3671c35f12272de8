namespace Game.MainMenu;

/// <summary>A full screen, with the header or without.</summary>
public abstract class ScreenView : GenericPopup
{
    /// <summary>Set by the layout; null for screens without one.</summary>
    protected MenuTopHeader? MenuTopHeader { get; set; }

    public override void PlacedOnTop()
    {
        base.PlacedOnTop();
        MenuTopHeader?.TriggerAccessor();
    }
}
