namespace Game.Shop;

/// <summary>The sections of the shop.</summary>
public enum StoreItemType
{
    Offer = 0,
    Bundle = 1,
    Deposit = 2,
    Booster = 3,
    ClaimableOffer = 4,
    Nothing = 5,
}
