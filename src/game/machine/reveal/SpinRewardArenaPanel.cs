using Engine;
using FenloLib.VibrationLayer;
using FenloLib.AudioLayer;
using Game.Content;
using Game.GameFlow.Wheel;
using Game.Shop;
using Game.Theme;

namespace Game.GameFlow;

/// <summary>The prize stands on a wheel among others.</summary>
public sealed class SpinRewardArenaPanel : ARewardArenaPanel
{
    const float RestSeconds = 0.25f;

    // What the other slices hold, as parts of the prize.
    static readonly float[] parts = [1, 0.2f, 0.6f, 0.3f, 0.8f, 0.1f, 0.5f, 0.4f];

    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    CanvasGroup rays = null!;
    WheelController wheelController = null!;

    public override string BusinessName => "SpinRewardArena";

    public static SpinRewardArenaPanel Create() => New<SpinRewardArenaPanel>();

    protected override void AddContent(SceneObject place)
    {
        rays = Build.Rays(place).At(0, 200, Alignment.MiddleCenter);
        wheelController = new WheelController(WheelView.Create(place).At(0, 200, Alignment.MiddleCenter), new WheelSettings());
        wheelController.Ticked += Tick;
    }

    protected override void BuildReward()
    {
        rays.Alpha = 0;
        var picture = rewardIconsService.GetIconForReward(CurrencyCode, BusinessName);
        foreach (var (i, slice) in wheelController.Build(parts.Length, Palette.Grape, Palette.Violet).Index())
            slice.SetupReward(MoneyFormatResolver.Format((int)(Game.RewardValue * parts[i]), CurrencyCode, FormatRequestSource.ArenaPanel), picture);
    }

    protected override async Task<RectTransform> AnimateAndShowReward()
    {
        var slice = await wheelController.SpinToIndexAsync(0, Object.Destroyed);
        Tick();
        GameAudioManager.PlayClip("prize_revealed");
        rays.FadeTo(1, 0.3f).End().Forget();
        await slice.DoPop();
        await Wait.Seconds(RestSeconds, Object.Destroyed);
        return slice.StartPosition;
    }

    static void Tick()
    {
        VibrationManager.Vibrate();
        GameAudioManager.PlayButtonClicked();
    }
}
