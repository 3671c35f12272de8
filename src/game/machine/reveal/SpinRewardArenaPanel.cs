/*
 * Shows the prize as one slice of a wheel that is bound to stop on it. AddContent makes the wheel
 * once; BuildReward labels it and hides rays and value before each showing. AnimateAndShowReward
 * spins, celebrates and hands back the slice's picture, from which the base class lets the prize
 * fly.
 */
namespace Game.GameFlow;

/// <summary>The prize stands on a wheel among others.</summary>
public sealed class SpinRewardArenaPanel : ARewardArenaPanel
{
    const float RestSeconds = 1;

    // What the other slices hold, as parts of the prize.
    static readonly float[] parts = [1, 0.2f, 0.6f, 0.3f, 0.8f, 0.1f, 0.5f, 0.4f];

    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    CanvasGroup rays = null!;
    Label value = null!;
    ParticleSystem confetti = null!;
    WheelController wheelController = null!;

    public override string BusinessName => "SpinRewardArena";

    public static SpinRewardArenaPanel Create() => New<SpinRewardArenaPanel>();

    protected override void AddContent(SceneObject place)
    {
        rays = Build.Rays(place).At(0, 200, Alignment.MiddleCenter);
        wheelController = new WheelController(WheelView.Create(place).At(0, 200, Alignment.MiddleCenter), new WheelSettings());
        wheelController.Ticked += Tick;
        confetti = Build.Confetti(place);
        value = Build.Text(place, "", TextStyles.Prize(200)).At(0, 200, 1000, 220, Alignment.LowerCenter);
    }

    protected override void BuildReward()
    {
        rays.Alpha = 0;
        value.Text = MoneyFormatResolver.Format(Game.RewardValue, CurrencyCode, FormatRequestSource.ArenaPanel);
        value.Transform.LocalScale = default;
        var picture = rewardIconsService.GetIconForReward(CurrencyCode, BusinessName);
        // Slice 0 has part 1 and so bears the full prize. The others are cut to whole numbers: a
        // prize of 5 gives 1 for the part 0.3. Build returns the former slices to the pool, so the
        // labels are set anew each time.
        foreach (var (i, slice) in wheelController.Build(parts.Length, Palette.Grape, Palette.Violet).Index())
            slice.SetupReward(MoneyFormatResolver.Format((int)(Game.RewardValue * parts[i]), CurrencyCode, FormatRequestSource.ArenaPanel), picture);
    }

    protected override async Task<RectTransform> AnimateAndShowReward()
    {
        // Index 0 is the full prize, so parts must keep its 1 in first place.
        var slice = await wheelController.SpinToIndexAsync(0, Object.Destroyed);
        // Its animations are not awaited: rays and value appear while the slice pops.
        Celebrate();
        await slice.DoPop();
        await Wait.Seconds(RestSeconds, Object.Destroyed);
        return slice.StartPosition;
    }

    void Celebrate()
    {
        VibrationManager.Vibrate();
        GameAudioManager.PlayClip("prize_revealed");
        rays.FadeTo(1, 0.3f);
        confetti.Burst(90, new(0, 200), 90, 180, 3600);
        value.Transform.ScaleTo(1, 0.4f, new() { Ease = Ease.OutBack });
        HopPlayers(40);
    }

    static void Tick()
    {
        VibrationManager.Vibrate();
        GameAudioManager.PlayButtonClicked();
    }
}
