namespace Game.Rewards;

/// <summary>A reward on a screen: its picture and its amount.</summary>
public sealed partial class RewardObject : Component
{
    /// <summary>From here its icons fly when it is received.</summary>
    public Image Image { get; private set; } = null!;

    public Label Text { get; private set; } = null!;

    public IRewardItem? RewardData { get; private set; }

    public bool IsExperience { get; private set; }

    /// <summary>Gives it back to whoever lent it.</summary>
    public Action? PoolReturn { get; set; }

    public void Setup(RewardData data)
    {
        RewardData = data;
        IsExperience = data.IsExperience;
        SetRewardSprite(data.Sprite);
        Text.Text = data.IsExperience
            ? XpFormatResolver.Format(data.RewardAmount)
            : MoneyFormatResolver.Format(data.RewardAmount, data.RewardCode, FormatRequestSource.Rewards);
    }

    public void SetupEmpty()
    {
        (RewardData, IsExperience, Text.Text) = (null, false, "");
        SetRewardSprite(null);
    }

    public void SetRewardSprite(Sprite? sprite)
    {
        Image.Sprite = sprite;
        // Without a picture it would show its plain colour.
        Image.Enabled = sprite is not null;
    }

    public void ReturnToPool() => PoolReturn?.Invoke();
}
