namespace Game.MainMenu;

/// <summary>Where won things fly to: the counters of the header that was placed on top last.</summary>
public static class TopHeaderAccessor
{
    public static RectTransform? CashHolder { get; set; }

    public static RectTransform? ChipHolder { get; set; }

    public static RectTransform? InventoryHolder { get; set; }

    public static RectTransform? PlayerIcon { get; set; }
}
