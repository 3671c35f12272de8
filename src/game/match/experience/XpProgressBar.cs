namespace Game.Match;

/// <summary>How far the player is on the way from one level to the next. The top level is a full bar.</summary>
public sealed partial class XpProgressBar : Component
{
    const string TierProgressFormat = "{0}XP / {1}XP";
    const float LongestSeconds = 2;

    PlayerLevelModel? shownLevel;

    /// <summary>A badge that is missing leaves the one that is shown.</summary>
    public void SetTierBadges(Sprite? currentBadge, Sprite? nextBadge)
    {
        currentTierBadge.Sprite = currentBadge ?? currentTierBadge.Sprite;
        nextTierBadge.Sprite = nextBadge ?? nextTierBadge.Sprite;
    }

    /// <summary>Where a player stands, with his medals as soon as they are there.</summary>
    public void Show(PlayerLevelModel level, IIconsService icons)
    {
        SetXp((level.CurrentLevel, level.CurrentLevel + 1), level.CurrentXp, level.XpToNextLevel);
        ShowTierBadges(level, icons).Forget();
    }

    public async Task ShowTierBadges(PlayerLevelModel? level, IIconsService icons)
    {
        shownLevel = level;
        var badges = await Task.WhenAll(Load(level?.CurrentLevelMedal), Load(level?.NextLevelMedal ?? level?.CurrentLevelMedal));
        // Meanwhile the player may have risen.
        if (IsAlive && level == shownLevel)
            SetTierBadges(badges[0], badges[1]);

        Task<Sprite?> Load(string? medal) => icons.GetSpriteAsync(medal, Object.Destroyed, FallbackCategory.Medal);
    }

    /// <param name="maxXp">What the level needs; 0 at the top.</param>
    public void SetXp((int Current, int Next) tiers, int currXp, int maxXp)
    {
        Tween.StopAll(this);
        var isAtTop = maxXp <= 0;
        currentTier.IsActive = !isAtTop;
        // It takes the room of the badge that is not there.
        fill.Transform.OffsetMin = fill.Transform.OffsetMin with { X = isAtTop ? 0 : -fill.Transform.OffsetMax.X };
        currentTierText.Says(LocKeys.Profile.LevelShortFormat, tiers.Current);
        nextTierText.Says(isAtTop ? LocKeys.Journey.Max : LocKeys.Profile.LevelShortFormat, tiers.Next);
        if (isAtTop)
            (fill.Value, fill.Text.Text) = (1, "");
        else
            Show(currXp, maxXp);
    }

    /// <summary>Runs from one amount to another within the level, and ends when it stands there.</summary>
    /// <param name="percentTime">Milliseconds for a hundredth of the bar; none when negative.</param>
    public async Task UpdateXpAsync((int Current, int Next) tiers, (int From, int To) xp, int maxXp, int percentTime)
    {
        SetXp(tiers, xp.From, maxXp);
        if (maxXp <= 0)
            return;
        var to = Math.Min(xp.To, maxXp);
        var way = Math.Clamp((float)to / maxXp, 0, 1) - fill.Value;
        // Its tip is lit on the way.
        fill.Filled.Shine = 1;
        await Tween.Run(xp.From, to, Math.Clamp(way * 100 * percentTime / 1000, 0, LongestSeconds), value => Show(value, maxXp), new() { Target = this, Ended = () => fill.Filled.Shine = -1 });
    }

    void Show(float xp, int maxXp)
    {
        fill.Value = xp / maxXp;
        fill.Text.Text = string.Format(null, TierProgressFormat, (int)xp, maxXp);
    }
}
