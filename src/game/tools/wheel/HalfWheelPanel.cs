/*
 * Opens on an OpenHalfWheel message, makes up a value for each slice and lets the controller build
 * the wheel from them. The dropdown lists the same values in the same order, so its index goes to
 * the spin unchanged as the slice's index.
 */
namespace Game.Tools;

/// <summary>Tries out a wheel with any number of test slices.</summary>
public readonly record struct OpenHalfWheel(PushMode PushMode, WheelSettings Settings, int AmountOfSlices) : IScreenSort;

/// <summary>A prize wheel that has more slices than it can show. Whoever tests it picks the one on which it stops.</summary>
public sealed partial class HalfWheelPanel : GenericPopup
{
    [Inject] readonly IRewardIconsService rewardIconsService = null!;

    /// <summary>
    /// The controller's callback reads this field whenever a slice comes into view, so its length
    /// has to match the amount given to Build.
    /// </summary>
    int[] values = [];
    HalfWheelController controller = null!;

    public override string BusinessName => "HalfWheel";

    public override Floor Floor => Floor.Dialogs;

    protected override void OnReady()
    {
        controller = new(view);
        controller.SliceChanged += () =>
        {
            VibrationManager.Vibrate();
            GameAudioManager.PlayButtonClicked();
        };
        spinButton.Clicked = () => Spin().Forget();
        OpenOn<OpenHalfWheel>(OpenForDebug);
    }

    void OpenForDebug(OpenHalfWheel message)
    {
        // Slice 0 gets 1000, the others 50 to 149, as the upper bound is exclusive.
        values = [.. Enumerable.Range(0, message.AmountOfSlices).Select(i => i == 0 ? 1000 : Random.Shared.Next(50, 150))];
        dropDown.Selections = [.. values.Select((value, i) => $"{i}-{value}")];
        dropDown.CurrentIndex = 0;
        var icon = rewardIconsService.GetIconForReward(ItemCodes.Cash, BusinessName);
        controller.Build(message.Settings, values.Length, i => (
            $"{i}: {MoneyFormatResolver.Format(values[i], ItemCodes.Cash, FormatRequestSource.ArenaPanel)}",
            icon,
            i == 0 ? Palette.Pink : i % 2 == 0 ? Palette.Violet : Palette.Grape));
    }

    async Task Spin()
    {
        // Without slices a full round would be 0, and the controller divides by it.
        if (values.Length == 0)
            return;
        // Off during the spin, so that a second click cannot start another over it.
        spinButton.Interactable = false;
        try
        {
            var slice = await controller.SpinToIndexAsync(dropDown.CurrentIndex, Object.Destroyed);
            slice?.DoPop().Forget();
        }
        finally
        {
            spinButton.Interactable = true;
        }
    }
}
