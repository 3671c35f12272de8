namespace Game.Items;

public static class ItemCodeExtensions
{
    /// <summary>Which built-in picture stands in for an item's own.</summary>
    public static FallbackCategory ToFallbackCategory(this string? code) => code switch
    {
        ItemCodes.Gems => FallbackCategory.Gems,
        ItemCodes.BonusCash => FallbackCategory.BonusCash,
        ItemCodes.Cash => FallbackCategory.Cash,
        not null when ItemCodes.Boosters.Contains(code) => FallbackCategory.Boosters,
        _ => FallbackCategory.Default,
    };

    /// <summary>The name of a booster's own drawing; null for everything else.</summary>
    public static string? ToBoosterArt(this string? code) => code switch
    {
        ItemCodes.EnergyBooster => "extra-grab",
        ItemCodes.DoubleGrab => "double-grab",
        ItemCodes.Freeze => "freeze",
        ItemCodes.InkSplash => "ink",
        ItemCodes.TimeOff => "time-off",
        _ => null,
    };
}
