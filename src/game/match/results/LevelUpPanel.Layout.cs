/*
 * Builds the level-up popup and plays its celebration. Celebrate counts the level up through
 * ShowLevel, and when the count is completed StrikeMedal adds the vibration, the confetti and the
 * bounce. Create fills the fields that these methods animate, so it has to come first.
 */
namespace Game.Match;

public sealed partial class LevelUpPanel
{
    const float LevelTextPopTime = 1;

    CanvasGroup rays = null!;
    Image badge = null!;
    Label levelText = null!;
    XpProgressBar experience = null!;
    Button continueButton = null!;
    ParticleSystem confetti = null!;

    public static LevelUpPanel Create()
    {
        var panel = New<LevelUpPanel>(PopupKind.Dialog);
        var place = panel.PanelCanvasGroup.Object;
        panel.rays = Build.Rays(place, 2000, Color.Hex(0xFFD95C)).At(0, -120, Alignment.MiddleCenter);
        Build.Text(place, "", TextStyles.Prize(150)).Says(LocKeys.Level.UpTooltipMascot).At(0, -560, 1000, 160, Alignment.MiddleCenter);
        var medal = Build.Group(place, "Medal").Object;
        // Badge and number share this group, so they shake as one. StrikeMedal scales the two
        // themselves and so does not disturb the shake.
        medal.Add<AnimatedShake>().Fill();
        panel.badge = Build.Picture(medal, "medal-1").At(0, -140, 620, 620, Alignment.MiddleCenter);
        panel.badge.Object.Add<AnimatedShine>(shine => (shine.Duration, shine.Interval) = (1.6f, 1));
        panel.levelText = Build.Text(medal, "", TextStyles.Prize(260)).At(0, 96, 400, 260, Alignment.MiddleCenter);
        panel.experience = XpProgressBar.Create(place, 116).At(0, 320, 900, 116, Alignment.MiddleCenter);
        panel.continueButton = Build.Button(place, "", Tone.Gold, ButtonSize.Main).At(0, 560, 520, ButtonSize.Main.Height, Alignment.MiddleCenter);
        panel.continueButton.Says(LocKeys.Shared.Ok);
        panel.confetti = Build.Confetti(place);
        return panel;
    }

    /// <summary>
    /// Called at every step of the count, so an unchanged number returns early and the pop is not
    /// restarted. Celebrate cuts off the fraction: from 4 to 5, a value of 4.7 still shows 4, and
    /// the 5 appears only at the end.
    /// </summary>
    void ShowLevel(int level)
    {
        var text = level.ToString();
        if (levelText.Text == text)
            return;
        levelText.Text = text;
        Tween.StopAll(levelText.Transform);
        levelText.Transform.LocalScale = new(1.25f);
        levelText.Transform.ScaleTo(1, 0.2f);
    }

    // The medal is struck when the new level stands on it.
    void Celebrate(int from, int to) => Tween.Run(
        from, to, to > from ? LevelTextPopTime : 0, level => ShowLevel((int)level), new() { Ease = Ease.InOutQuad, Owner = this, Completed = StrikeMedal });

    /// <summary>
    /// Without a rise in level the count takes no time, and the strike follows without the
    /// build-up.
    /// </summary>
    void StrikeMedal()
    {
        VibrationManager.Vibrate();
        confetti.Burst(100, new(0, 120), 90, 200, 3000);
        foreach (var (part, size) in new[] { (badge.Transform, 1.3f), (levelText.Transform, 1.6f), (rays.Transform, 1.25f) })
        {
            // The last step of the count has just started the number's small pop; left running, it
            // would pull against this bounce on the same scale.
            Tween.StopAll(part);
            part.LocalScale = new(size);
            part.ScaleTo(1, 0.45f, new() { Ease = Ease.OutBackBy(2.5f) });
        }
    }
}
