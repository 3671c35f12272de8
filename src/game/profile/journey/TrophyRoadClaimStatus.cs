namespace Game.Profile;

/// <summary>Whether a reward of the trophy road waits for the player; a change is announced on the message bus.</summary>
public interface ITrophyRoadClaimStatus
{
    bool HasClaimableReward { get; }

    Task Refresh();
}

/// <summary>A reward of the trophy road waits for the player, or none does any more.</summary>
public readonly record struct TrophyRoadClaimableChanged(bool HasClaimableReward) : ISystemEvent;

/// <summary>The player has taken a reward of the trophy road.</summary>
public readonly record struct TrophyRoadTierClaimed(bool HasClaimableRewardLeft) : ISystemEvent;

public sealed class TrophyRoadClaimStatus : ITrophyRoadClaimStatus
{
    readonly ITrophyRoadResource resource;
    readonly Latest refresh;

    public TrophyRoadClaimStatus(ITrophyRoadResource resource, CancellationToken ended)
    {
        (this.resource, refresh) = (resource, new(ended));
        Mediator.Subscribe<TrophyRoadTierClaimed>(message => Set(message.HasClaimableRewardLeft), ended);
        Mediator.Subscribe<UserLoggedOut>(_ => Set(false), ended);
    }

    public bool HasClaimableReward { get; private set; }

    public async Task Refresh()
    {
        if (refresh.IsRunning)
            return;
        var token = refresh.Start();
        try
        {
            var answer = await ShortWait.For(resource.GetTrophyRoad, token);
            if (token.IsCancellationRequested)
                return;
            if (answer is { Success: true, Data: { } road })
                Set(road.HasRewardToClaim);
            else
                Debug.LogWarning($"TrophyRoadClaimStatus: failed to refresh. {answer.ErrorMessage}");
        }
        finally
        {
            if (!token.IsCancellationRequested)
                refresh.Stop();
        }
    }

    // An answer that is still on its way is older than this, or another player's.
    void Set(bool hasClaimableReward)
    {
        refresh.Stop();
        if (hasClaimableReward == HasClaimableReward)
            return;
        HasClaimableReward = hasClaimableReward;
        Mediator.Raise(new TrophyRoadClaimableChanged(hasClaimableReward));
    }
}
