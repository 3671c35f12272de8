namespace Game.Content;

public static class ItemCodeExtensions
{
    /// <summary>Which stand-in suits an item.</summary>
    public static FallbackCategory ToFallbackCategory(string? code) => code switch
    {
        "EXTRA_GRAB" or "FREEZE" or "INK_SPLASH" or "NEXT_GRAB_MULTIPLIER" or "TIME_OFF" => FallbackCategory.Boosters,
        "GEMS" => FallbackCategory.Gems,
        "BONUS_CASH" => FallbackCategory.BonusCash,
        "CASH" => FallbackCategory.Cash,
        _ => FallbackCategory.Default,
    };
}
