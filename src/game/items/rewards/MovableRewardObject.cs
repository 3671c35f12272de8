namespace Game.Rewards;

/// <summary>An icon that flies from where something was won to its counter, over every screen.</summary>
public sealed partial class MovableRewardObject : Component
{
    public void Setup(string code, Sprite? sprite)
    {
        myImage.Sprite = sprite;
        greenTrail.IsActive = code is "CASH" or "BONUS_CASH";
        blueTrail.IsActive = code == "GEMS";
    }
}
