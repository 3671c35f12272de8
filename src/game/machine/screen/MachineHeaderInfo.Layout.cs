/*
 * Builds the prize counter, the timer and the settings button at the top of the screen. Create
 * leaves the texts empty; SetReward, CountDown and UpdateTimer fill them later. The rectangles are
 * offered so that other code can find these places on the screen.
 */
namespace Game.Machines;

public sealed partial class MachineHeaderInfo
{
    /// <summary>
    /// Dark text for the golden timer and outlined text for the red one; ShowSeconds changes them
    /// together with the box.
    /// </summary>
    static readonly TextStyle Time = TextStyles.Black(80).In(Palette.Ink), LastTime = TextStyles.Black(80).Outlined();
    static readonly TextStyle Unit = TextStyles.Label.In(Palette.Ink), LastUnit = TextStyles.Label.Outlined();

    Image rewardIcon = null!, timer = null!;
    Label rewardText = null!, timerText = null!, timerUnit = null!;

    public RectTransform RewardIconRect => rewardIcon.Transform;

    public RectTransform Prize { get; private set; } = null!;

    public RectTransform Timer => timer.Transform;

    public Button SettingsButton { get; private set; } = null!;

    public static MachineHeaderInfo Create(SceneObject parent)
    {
        var info = Build.Group(parent, "Info").Object.Add<MachineHeaderInfo>().Fill();
        var prize = Build.Box(info.Object, Boxes.Counter(), "Prize").At(44, 44, 320, 92);
        info.Prize = prize.Transform;
        info.rewardText = Build.Text(prize.Object, "", TextStyles.Black(52).In(Palette.Sun)).Fill(92, 0, 24);
        info.rewardIcon = Build.Picture(prize.Object, "cash").At(-14, -11, 116, 116);

        info.timer = Build.Box(info.Object, MachineBoxes.Timer(false), "Timer").At(0, 28, 304, 124, Alignment.UpperCenter);
        var row = Build.Row(info.timer.Object, 8).Fill();
        // The row takes the picture's size from this element, so it has to repeat the 84 of the
        // picture.
        Build.Picture(row.Object, "clock", 84).Object.Add<LayoutElement>(element => element.PreferredSize = new(84));
        info.timerText = Build.Text(row.Object, "", Time);
        // Kept apart from the number, since ShowSeconds hides the unit from 100 seconds on.
        info.timerUnit = Build.Text(row.Object, "", Unit);

        info.SettingsButton = Build.IconButton(info.Object, "i-gear", Tone.Grape).At(44, 42, Alignment.UpperRight);
        return info;
    }
}
