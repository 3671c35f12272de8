/*
 * Shows the player's new level when an OpenLevelUpScreen message arrives. The panel is set to the
 * old level and an empty bar, given a short time to load its medals, then opened, and only after
 * that do the count and the bar start moving. The animations are not waited for, so the message's
 * callback runs while they play.
 */
namespace Game.Match;

/// <summary>A new level, with its medal.</summary>
public sealed partial class LevelUpPanel : GenericPopup
{
    const float LongestWaitForMedal = 1;
    const int XpFillPercentTime = 50;

    [Inject] readonly IIconsService iconsService = null!;
    [Inject] readonly IPlayerManager playerManager = null!;

    public override string BusinessName => "LevelUp";

    protected override void OnReady()
    {
        continueButton.Clicked += Close;
        this.Listen<OpenLevelUpScreen>(message => ShowAsync(message).Forget());
    }

    /// <summary>
    /// The callback is in the finally so that whoever waits for it can go on, even when the
    /// progression is missing or opening fails.
    /// </summary>
    async Task ShowAsync(OpenLevelUpScreen message)
    {
        try
        {
            if (message.LevelProgression is { Before: { } before, After: { } after })
                await ShowAsync(before, after, message.PushMode);
            else
                Debug.LogError("[LevelUpPanel] LevelProgression is null, skipping level up screen");
        }
        finally
        {
            message.OnOpenCallback?.Invoke();
        }
    }

    async Task ShowAsync(LevelSnapshotModel before, LevelSnapshotModel after, PushMode pushMode)
    {
        // The bar is about the new level alone: after a rise from 4 to 5 it stands between 5 and 6
        // and fills from 0 to the experience held in level 5.
        var tiers = (after.Level, after.Level + 1);
        ShowLevel(before.Level);
        experience.SetXp(tiers, 0, after.XpToNextLevel);
        // Opens with the medals if they load within a second, else without them. The loading goes
        // on, and the pictures are put in when they come.
        await Task.WhenAny(ShowMedals(after.Medal), Wait.Seconds(LongestWaitForMedal, Object.Destroyed));
        await OpenAsync(pushMode);

        GameAudioManager.PlayLevelComplete();
        Celebrate(before.Level, after.Level);
        experience.UpdateXpAsync(tiers, (0, after.Xp), after.XpToNextLevel, XpFillPercentTime).Forget();
    }

    async Task ShowMedals(string? medal)
    {
        // Where no next medal is known, the current one stands at both ends of the bar.
        var next = playerManager.ModelReadonly.LevelModel?.NextLevelMedal ?? medal;
        var sprites = await Task.WhenAll(Load(medal), Load(next));
        // The panel may have been destroyed during the loading.
        if (!IsAlive)
            return;
        // A medal that gives no picture leaves the one already on the badge.
        badge.Sprite = sprites[0] ?? badge.Sprite;
        experience.SetTierBadges(sprites[0], sprites[1]);

        Task<Sprite?> Load(string? path) => iconsService.GetSpriteAsync(path, Object.Destroyed, FallbackCategory.Medal);
    }
}
