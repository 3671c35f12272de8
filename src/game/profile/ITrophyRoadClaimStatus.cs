namespace Game.Profile;

/// <summary>Whether a reward of the trophy road waits for the player; a change is announced on the message bus.</summary>
public interface ITrophyRoadClaimStatus
{
    bool HasClaimableReward { get; }

    Task Refresh();
}
