namespace Game.Profile;

/// <summary>Shows the road as the player has seen it last, brings him on to where he is now, and claims his rewards.</summary>
public sealed class TrophyRoadController(
    TrophyRoadView view,
    ITrophyRoadResource resource,
    IPlayerManager playerManager,
    ITrophyRoadAnalytics analytics,
    CancellationToken ended) : IOnStart
{
    /// <summary>Until the first icons reach the header, whose counters start to run then.</summary>
    const float SecondsToHeader = 0.7f;

    readonly PlayerCall loading = new(), claiming = new();
    readonly Latest session = new(ended);

    // Ends when he signs out: what is still on its way then concerns nobody any more.
    CancellationToken signedIn;
    TrophyRoadTiersModel road = new(tiers: []);

    IPlayerModel Player => playerManager.ModelReadonly;

    LevelProgress Progress => new(Player.LevelModel!);

    float PlaceNow => PlaceOf(road.TiersData, Progress);

    public void Start()
    {
        signedIn = session.Start();
        view.ClaimPressed += tier => ClaimTierRewardAsync(tier).Forget();
        Mediator.Subscribe<UserLoggedOut>(_ => ForgetPlayer(), ended);
    }

    /// <summary>False when there is no road to be shown, which the player has been told.</summary>
    public async Task<bool> Prewarm()
    {
        var answer = await loading.Ask(LoadAsync, signedIn);
        if (answer is not { Success: true, Data: { } loaded })
            return false;

        road = loaded;
        var seen = TrophyRoadSnapshotLoader.TryLoad(Player.PlayerId);
        Save();
        if (seen is { LevelProgress: { } before, Tiers: { } tiers } && PlaceOf(tiers, before) < PlaceNow)
            view.Show([.. road.TiersData.Select(tier => tier with { RewardStatus = StatusIn(tiers, tier.Level) })], PlaceOf(tiers, before));
        else
            ShowRoad();
        view.ScrollToCurrent();
        return true;
    }

    /// <summary>The bar runs on to where the player is now, if he has not seen that yet.</summary>
    /// <param name="left">He looks at something else: the road stands at once as the run would have ended.</param>
    public Task OnAfterShow(CancellationToken left) => view.RunTo(road.TiersData, PlaceNow, left);

    async Task<Response<TrophyRoadTiersModel>> LoadAsync(CancellationToken token)
    {
        if (Player.LevelModel is null)
            await playerManager.RefreshLevelAndExp().WaitAsync(token);
        return Player.LevelModel is null ? new(null, success: false) : await resource.GetTrophyRoad(token);
    }

    async Task ClaimTierRewardAsync(TrophyRoadTierView entry)
    {
        var (tier, token) = (entry.Tier, signedIn);
        var answer = await claiming.Ask(limit => resource.ClaimTrophyRoadTier(tier.PlayerCompletedLevelId ?? "", limit), token, IsAlreadyClaimed);
        if (answer.Success || IsAlreadyClaimed(answer))
        {
            road.MarkTierAsClaimed(tier.Level);
            Save();
            Mediator.Raise(new TrophyRoadTierClaimed(road.HasRewardToClaim));
        }

        if (answer.Success)
        {
            analytics.Track_TrophyRoadClaim(tier.Level, reward: null);
            view.ConfirmClaim(entry, road.TiersData.First(one => one.Level == tier.Level));
            await Wait.Seconds(SecondsToHeader, token);
            await playerManager.RefreshBalanceModel();
        }
        else if (!answer.IsUnanswered)
        {
            // The back end knows more of this level than the road on the screen.
            playerManager.RefreshBalanceModel().Forget();
            if (await ShortWait.For(resource.GetTrophyRoad, token) is { Success: true, Data: { } loaded })
                road = loaded;
            ShowRoad();
        }
    }

    // The answer to an earlier tap was lost: the player has the reward.
    static bool IsAlreadyClaimed(Response answer) => answer.ErrorCodes.Contains((int)ApplicationErrorType.TrophyRoadAlreadyClaimed);

    void ShowRoad() => view.Show(road.TiersData, PlaceNow);

    void Save() => TrophyRoadSnapshotLoader.Save(Player.PlayerId, new(Progress, road.TiersData));

    void ForgetPlayer()
    {
        signedIn = session.Start();
        TrophyRoadSnapshotLoader.Clear(Player.PlayerId);
    }

    static string StatusIn(IReadOnlyList<TrophyRoadTierModel> tiers, int level) =>
        tiers.FirstOrDefault(tier => tier.Level == level)?.RewardStatus ?? TrophyRoadTierModel.NotAvailableRewardStatus;

    /// <summary>How many levels up the road the bar ends; half way to the next one is a half.</summary>
    static float PlaceOf(IReadOnlyList<TrophyRoadTierModel> tiers, LevelProgress progress)
    {
        var (current, xp, xpToNext) = progress;
        // The road may know already of a level that the player's data lack.
        var level = tiers.Where(tier => tier.IsTierReached).Select(tier => tier.Level).Append(current).Max();
        var part = level == current && xpToNext > 0 ? Math.Clamp((float)xp / xpToNext, 0, 1) : 0;
        return tiers.Count(tier => tier.Level <= level) - 1 + part;
    }
}
