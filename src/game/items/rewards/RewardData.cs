namespace Game.Rewards;

/// <summary>Anything that can be shown as a reward.</summary>
public interface IRewardItem
{
    string Code { get; }

    uint Amount { get; }
}

/// <summary>One reward as the screens show it. Money and gems are in hundredths; the picture does not count when two are compared.</summary>
public sealed class RewardData : IRewardItem, IEquatable<RewardData>
{
    public RewardData()
    {
    }

    public RewardData(string code, int amount, Sprite? sprite = null, bool isExperience = false)
    {
        RewardCode = code;
        RewardAmount = amount;
        Sprite = sprite;
        IsExperience = isExperience;
    }

    public string RewardCode { get; set; } = "";
    public int RewardAmount { get; set; }

    /// <summary>A ready picture in place of the code's own.</summary>
    public Sprite? Sprite { get; set; }

    public bool IsExperience { get; set; }

    string IRewardItem.Code => RewardCode;

    uint IRewardItem.Amount => (uint)RewardAmount;

    public static bool operator ==(RewardData? one, RewardData? other) => Equals(one, other);

    public static bool operator !=(RewardData? one, RewardData? other) => !Equals(one, other);

    public bool Equals(RewardData? other) =>
        other is not null && (RewardCode, RewardAmount, IsExperience) == (other.RewardCode, other.RewardAmount, other.IsExperience);

    public override bool Equals(object? other) => Equals(other as RewardData);

    public override int GetHashCode() => HashCode.Combine(RewardCode, RewardAmount, IsExperience);
}
