/*
 * Lays out the lower part of the match screen and keeps the parts that the rest of the class
 * switches. Create stacks them in order: shade, row of boosters, pad with the drop button,
 * opponent's card, blocker. The pad and the card share one area, and ShowControls shows one or the
 * other. PopIn brings in a booster that CreateBoosters has just put into the row.
 */
namespace Game.Machines;

public sealed partial class MachineControlsView
{
    LayoutGroup boosterHolder = null!;
    SceneObject playerControls = null!;
    MachineEnemyView enemyView = null!;
    DropLook dropLook = null!;
    Image blocker = null!;
    ClawSpinner blockerSpinner = null!;
    Label blockerText = null!;

    public JentriButton LeftButton { get; private set; } = null!;

    public JentriButton RightButton { get; private set; } = null!;

    /// <summary>Up on the pad: away from the player.</summary>
    public JentriButton ForwardButton { get; private set; } = null!;

    public JentriButton BackButton { get; private set; } = null!;

    public JentriButton CatchButton { get; private set; } = null!;

    public static MachineControlsView Create(SceneObject parent)
    {
        // Everything is placed from the foot of the screen, whatever its height.
        var view = Build.Group(parent, "Controls").Object.Add<MachineControlsView>().At(0, 0, 1080, 860, Alignment.LowerCenter);
        // The shade lies under the whole area and must let touches through to what is behind it.
        Build.Box(view.Object, MachineBoxes.Shade(isAbove: false), "Shade").Fill().TakesTouches = false;
        view.boosterHolder = Build.Row(view.Object, 30).At(0, 148, 1000, 156, Alignment.UpperCenter);
        view.boosterHolder.SizesChildren = default;

        view.playerControls = Build.Group(view.Object, "Pad").Object;
        view.playerControls.Transform.FillParent();
        // The four buttons form a cross: left and right stand 188 to either side of the middle
        // column, and the second argument turns the same button to its direction.
        view.ForwardButton = Build.HoldButton<JentriButton>(view.playerControls, 0).At(214, 372);
        view.LeftButton = Build.HoldButton<JentriButton>(view.playerControls, -90).At(26, 486);
        view.RightButton = Build.HoldButton<JentriButton>(view.playerControls, 90).At(402, 486);
        view.BackButton = Build.HoldButton<JentriButton>(view.playerControls, 180).At(214, 604);
        view.CatchButton = Build.DropButton<JentriButton>(view.playerControls, "").Says(LocKeys.Machine.Grab).At(46, 390, Alignment.UpperRight);
        // The look sits on the drop button itself; the number of grabs and the armed state are
        // kept there, so the button has to bring it.
        view.dropLook = view.CatchButton.Object.Get<DropLook>()!;

        view.enemyView = MachineEnemyView.Create(view.Object).At(0, 342, Alignment.UpperCenter);
        view.enemyView.Object.Add<AnimatedScale>(pop => (pop.From, pop.Duration, pop.Ease) = (new(0.9f), 0.2f, Ease.OutBack));
        view.enemyView.OnBack = () => view.ShowControls(true);

        // Made last, to lie over the pad and the card. It starts at 334, below the boosters, which
        // end at 148 + 156 = 304, so they can still be tapped.
        view.blocker = Build.Box(view.Object, Boxes.Flat(Palette.Ink.WithAlpha(0.85f), 56), "Blocker").At(0, 334, 1056, 514, Alignment.UpperCenter);
        view.blockerSpinner = Build.Spinner(view.blocker.Object, 170).At(0, 90, Alignment.UpperCenter);
        view.blockerText = Build.Text(view.blocker.Object, "", TextStyles.Title).Fill(30, 0, 30);
        view.blockerText.Object.Add<AnimatedScale>(pop => (pop.From, pop.Duration, pop.Ease) = (new(0.6f), 0.3f, Ease.OutBack));
        return view;
    }

    // One after the other: they come when the match has begun.
    static void PopIn(MachineBooster booster, int number)
    {
        // A booster from the pool may still have a tween running, which would pull against this
        // one.
        Tween.StopAll(booster.Transform);
        booster.Transform.LocalScale = default;
        // Numbers start at 1, as the booster is already in the list: the first waits 0.05 seconds,
        // the second 0.1.
        booster.Transform.ScaleTo(1, 0.25f, new() { Ease = Ease.OutBack, Delay = number * 0.05f });
    }
}
