/*
 * Builds everything the booster step shows: a dimmed back, and on it a stage with rays, chest,
 * words, booster, badge, headline and a text on its use. Parts that appear at their own time hang
 * in their own groups, which Faded makes invisible. The layout sets only the starting state and
 * keeps the parts in fields, through which the step's other code can show and fill them. The order
 * of building matters, because parts built later lie over earlier ones.
 */
namespace Game.Tutorial;

public sealed partial class ClaimBoosterStep
{
    /// <summary>
    /// The layout starts with the large sizes. The small ones are not one common scale: the plate
    /// goes to 580 / 760 = 0.76 of its size, the icon to 350 / 480 = 0.73.
    /// </summary>
    const float LargePlate = 760, SmallPlate = 580, LargeIcon = 480, SmallIcon = 350;

    CutoutScreen tintedBack = null!;
    CanvasGroup mainPanel = null!, firstStageGroup = null!, chest = null!, claimIcon = null!, underCanvasGroup = null!, badge = null!, use = null!;
    RectTransform rays = null!, plate = null!;
    Image chestPicture = null!, rewardIcon = null!;
    Label headline = null!, titleBig = null!, descriptionSmall = null!;
    ParticleSystem sparks = null!;
    Button claimButton = null!;

    /// <summary>
    /// SceneTutorialController takes its steps from such templates through the pool, so whatever a
    /// fresh step needs has to be set up in this function.
    /// </summary>
    public static Template<ATutorialStep> Template { get; } = new("ClaimBoosterStep", () =>
    {
        var step = New<ClaimBoosterStep>();
        step.tintedBack = CutoutScreen.Create(step.Object);
        step.tintedBack.Dimming = 0.92f;
        step.tintedBack.ShowWithoutHole();
        step.mainPanel = Faded(step.Object, "Panel");
        step.firstStageGroup = Faded(step.mainPanel.Object, "First stage");
        // Visible within the panel from the start, so raising mainPanel brings up the stage with
        // its rays and headline, while the faded groups in it still wait.
        step.firstStageGroup.Alpha = 1;
        var stage = step.firstStageGroup.Object;
        step.rays = Build.Rays(stage, 2400, Palette.Gold).At(0, -160, Alignment.MiddleCenter).Transform;

        step.chest = Faded(stage, "Chest");
        step.chestPicture = Build.Picture(step.chest.Object, "chest-closed").At(0, 10, 700, 700, Alignment.MiddleCenter);
        step.sparks = new SceneObject("Sparks", step.chest.Object).Add<ParticleSystem>(sparks =>
        {
            (sparks.Size, sparks.Corner, sparks.Lifetime, sparks.Sinking, sparks.Drag, sparks.Tail) = (new(14), 7, 1.1f, 260, 1.6f, 0.06f);
            // The factor falls from 1.2 at the start of a spark's life to 0.2 at its end, so it
            // does not shrink to nothing.
            sparks.SizeOverLife = life => 1.2f - life;
            sparks.ColorOverLife = life => Color.Lerp(Palette.White, Color.Hex(0xFF9D0A), life);
        }).Fill();

        // The panel opens under the booster once that has made room.
        step.underCanvasGroup = Faded(stage, "Words");
        var panel = Build.Box(step.underCanvasGroup.Object, Boxes.Panel(72), "Panel").At(0, 130, 900, 760, Alignment.MiddleCenter).Object;
        // Title and description stay empty here, unlike the button, whose words are the same each
        // time.
        step.titleBig = Build.Text(panel, "", TextStyles.Title).At(0, 190, 840, 96, Alignment.UpperCenter);
        step.descriptionSmall = Build.Reading(panel, "", TextStyles.Reading with { Size = 46 }, TextAlign.Center).At(0, 310, 780, 130, Alignment.UpperCenter);
        step.claimButton = Build.Button(panel, "", Tone.Green, ButtonSize.Main);
        // Its upper edge lies 760 - 70 - 160 = 530 below the panel's top; the description ends at
        // 310 + 130 = 440, which leaves 90 between them.
        step.claimButton.At(0, 70, 780, 160, Alignment.LowerCenter).Says(LocKeys.Shared.Claim);

        step.claimIcon = Faded(stage, "Booster");
        step.plate = Build.Picture(step.claimIcon.Object, "plate-big").At(0, -148, LargePlate, LargePlate, Alignment.MiddleCenter).Transform;
        step.rewardIcon = Build.Picture(step.claimIcon.Object, "gift").At(0, -160, LargeIcon, LargeIcon, Alignment.MiddleCenter);
        // Stands beside the booster's group, not in it, so fading or moving claimIcon leaves the
        // badge alone.
        step.badge = Faded(stage, "Badge");
        var badge = Build.Badge(step.badge.Object, "", Tone.Gold, 96);
        badge.Text.Says(LocKeys.Popup.Free);
        badge.At(250, -596, 230, 96, Alignment.MiddleCenter).Transform.LocalAngles = new(0, 0, -7);

        step.headline = Build.Text(stage, "", TextStyles.Prize(92)).Says(LocKeys.Tutorial.BoosterUnlockedFirstBooster).At(0, -772, 1010, 100, Alignment.MiddleCenter);
        step.use = Faded(stage, "Use");
        Build.Reading(step.use.Object, "", TextStyles.Black(56).Outlined() with { LineHeight = 1.5f }, TextAlign.Center)
            .Says(LocKeys.Tutorial.BoosterUnlockedUse).At(0, 370, 800, 180, Alignment.MiddleCenter);
        return step;
    });

    /// <summary>
    /// Each group fills its parent, so positions count from the same frame whichever group a part
    /// hangs in.
    /// </summary>
    static CanvasGroup Faded(SceneObject parent, string name) => Build.Group(parent, name).Object.Add<CanvasGroup>(group => group.Alpha = 0).Fill();
}
