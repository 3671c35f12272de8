namespace Game.Shop;

/// <summary>What decides on which side of a price its symbol stands.</summary>
public enum CurrencyPlacementSource
{
    /// <summary>The selected language.</summary>
    Locale = 0,

    /// <summary>The currency's own custom.</summary>
    Currency = 1,
}
