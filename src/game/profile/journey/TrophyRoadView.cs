namespace Game.Profile;

/// <summary>The road itself: its levels one above the other, and a bar that ends where the player is.</summary>
public sealed partial class TrophyRoadView : Component
{
    const float ScrollAnimationDuration = 0.5f, SecondsForALevel = 0.9f, LeastSeconds = 0.15f;

    static readonly Template<TrophyRoadTierView> tierViewTemplate = new("Level", TrophyRoadTierView.Create);

    readonly List<TrophyRoadTierView> entries = [];

    float place;

    public event Action<TrophyRoadTierView>? ClaimPressed;

    /// <param name="place">Where the bar ends, in levels from the lowest one.</param>
    public void Show(IReadOnlyList<TrophyRoadTierModel> road, float place)
    {
        for (; entries.Count > road.Count; entries.RemoveAt(entries.Count - 1))
            PoolManager.Return(entries[^1]);
        while (entries.Count < road.Count)
        {
            var entry = PoolManager.InstantiatePooledObject(tierViewTemplate, levels);
            entry.ClaimPressed = () => ClaimPressed?.Invoke(entry);
            entries.Add(entry);
        }

        Arrange();
        Settle(road, place);
    }

    /// <summary>The player's place comes into the middle.</summary>
    public void ScrollToCurrent() => ScrollTo((int)place, 0);

    /// <summary>The bar runs on to a place and unlocks the levels on its way. Stopped, it stands there at once.</summary>
    public async Task RunTo(IReadOnlyList<TrophyRoadTierModel> road, float target, CancellationToken stopped)
    {
        if (place == target)
            return;
        blocker.IsActive = true;
        GameAudioManager.PlayLoopClip("road_progress");
        try
        {
            var next = (int)MathF.Floor(place) + 1;
            await Tween.Run(place, target, Math.Max(LeastSeconds, Math.Abs(target - place) * SecondsForALevel), at =>
            {
                MoveTo(at);
                for (; next <= at; next++)
                {
                    entries[next].Unlock(road[next]);
                    ScrollTo(next, ScrollAnimationDuration);
                }
            }, new() { Ease = Ease.Linear, Owner = this }).End(stopped);
        }
        finally
        {
            GameAudioManager.StopLoopClip("road_progress");
            blocker.IsActive = false;
            Settle(road, target);
        }
    }

    /// <summary>A happy moment for a level whose reward the player has taken.</summary>
    public void ConfirmClaim(TrophyRoadTierView entry, TrophyRoadTierModel tier)
    {
        var from = confetti.Transform.ToLocal(entry.Rewards.Position);
        confetti.Burst(60, new(from.X, from.Y), 90, 360, 1900);
        entry.ConfirmClaim(tier).Forget();
    }

    void Settle(IReadOnlyList<TrophyRoadTierModel> road, float place)
    {
        foreach (var (entry, tier) in entries.Zip(road))
            entry.Show(tier);
        MoveTo(place);
    }
}
