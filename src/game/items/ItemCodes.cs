namespace Game.Items;

/// <summary>The names by which the back end knows everything that can be owned, won or bought.</summary>
public static class ItemCodes
{
    /// <summary>In cents, like <see cref="BonusCash"/>; gems in hundredths.</summary>
    public const string Cash = "CASH";

    public const string Gems = "GEMS";
    public const string EnergyBooster = "EXTRA_GRAB";
    public const string BonusCash = "BONUS_CASH";
    public const string Freeze = "FREEZE";
    public const string DoubleGrab = "NEXT_GRAB_MULTIPLIER";
    public const string InkSplash = "INK_SPLASH";
    public const string TimeOff = "TIME_OFF";

    /// <summary>No item.</summary>
    public const string Nothing = "NOTHING";

    /// <summary>Experience: shown as a reward, never sent as an item.</summary>
    public const string Experience = "XP";

    public static IReadOnlyList<string> All { get; } = [Cash, Gems, EnergyBooster, BonusCash, Freeze, DoubleGrab, InkSplash, TimeOff];

    public static IReadOnlyList<string> Boosters { get; } = [EnergyBooster, Freeze, InkSplash, DoubleGrab, TimeOff];

    public static bool IsCurrency(string? code) => code is Cash or Gems or BonusCash;
}
