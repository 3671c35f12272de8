namespace Practice.Items;

/// <summary>Something that a player can own: money, a booster, or a look.</summary>
public sealed record Item(
    string Code, string Group, string Name, string Description, string Picture, string Destination, bool Consumable, ItemAccess Access);

public enum ItemAccess { Open, SecondLevel, Earned, ComingSoon }
