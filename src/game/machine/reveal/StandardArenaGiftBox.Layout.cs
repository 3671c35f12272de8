/*
 * Builds the chest, its light and the prize, and remembers the resting places the animations work
 * from. SetupBox lifts the chest above chestPlace and shrinks the prize; Open drops the chest
 * back, lets the lid jump from lidPlace and grows the prize. The pivots set here are the points
 * about which parts are later scaled or turned, so moving one changes the movement.
 */
namespace Game.GameFlow;

public sealed partial class StandardArenaGiftBox
{
    const float ChestSize = 820;

    // Where the prize comes out, from the middle of the screen.
    static readonly Vector2 mouth = new(0, -300);

    CanvasGroup rays = null!, light = null!;
    RectTransform chest = null!, inside = null!, lid = null!, prize = null!;
    Vector2 chestPlace, lidPlace;
    RectTransform start = null!;
    Label value = null!;
    Image[] rewardImages = [];
    ParticleSystem confetti = null!;

    public static StandardArenaGiftBox Create(SceneObject parent) => Build.Group(parent, "Gift box").Object.Add<StandardArenaGiftBox>(box =>
    {
        var place = box.Fill().Object;
        box.rays = Build.Rays(place).At(0, 80, Alignment.MiddleCenter);

        // It stands on its lower edge, which stays when it is squeezed.
        box.chest = Build.Group(place, "Chest").Object.Add<CanvasGroup>().At(0, 430, ChestSize, ChestSize, Alignment.MiddleCenter).Transform;
        box.chest.SetPivot(new(0.5f, 0), keepPlace: true);
        // Read after the pivot is set, since an anchored position is that of the pivot; the chest
        // would otherwise land in the wrong place.
        box.chestPlace = box.chest.AnchoredPosition;
        // Screen units for one unit of the drawings: 820 / 560, about 1.46.
        var unit = ChestSize / 560;
        box.light = Build.Picture(box.chest.Object, "chest-light").At(-60 * unit, -300 * unit, 680 * unit, 680 * unit).Object.Add<CanvasGroup>();
        box.inside = Part("chest-inside", 0, 353, hinge: 312);
        box.lid = Part("chest-lid", 130, 214, hinge: 330);
        box.lidPlace = box.lid.AnchoredPosition;
        Part("chest-body", 312, 248, hinge: 312);

        box.confetti = Build.Confetti(place).Fill(-200, -200, -200, -200);
        box.prize = Build.Group(place, "Prize");
        box.prize.FillParent();
        // 0.5 - 300 / 2160 is about 0.36 of the height, so the prize grows out of the chest and
        // not from the middle of the screen.
        box.prize.SetPivot(new(0.5f, 0.5f + mouth.Y / 2160), keepPlace: true);
        box.rewardImages = [Bundle(-345, 35, 210, 24), Bundle(360, 10, 200, -22), Bundle(-440, 350, 140, -12), Bundle(445, 335, 130, 16)];
        box.value = Build.Text(box.prize.Object, "", TextStyles.Prize(340)).At(0, -254, 1000, 360, Alignment.MiddleCenter);
        box.value.Object.Add<AnimatedShine>(shine => (shine.Duration, shine.Interval) = (1.2f, 0.3f));
        // Shares the middle of the amount, so the prize flies on from there.
        box.start = Build.Group(box.prize.Object, "Start").Object.Add<CanvasGroup>().At(0, -254, 180, 180, Alignment.MiddleCenter).Transform;

        // Measured in the units of the drawings, from the top of the open chest.
        RectTransform Part(string art, float top, float height, float hinge)
        {
            var part = Build.Picture(box.chest.Object, art).At(0, top * unit, 560 * unit, height * unit).Transform;
            // Puts the pivot on the hinge line, as a part of the height from the lower edge. For
            // the lid that is 1 - (330 - 130) / 214, about 0.07, so it folds down to just above
            // its lower edge when its height goes to 0.
            part.SetPivot(new(0.5f, 1 - (hinge - top) / height), keepPlace: true);
            return part;
        }

        Image Bundle(float x, float y, float size, float angle)
        {
            var picture = Build.Picture(box.prize.Object, "cash").At(x, y, size, size, Alignment.MiddleCenter);
            picture.Object.Add<AnimatedPath>();
            picture.Object.Add<AnimatedRotation>(sway => (sway.StartRotation, sway.TargetRotation, sway.Duration, sway.SpeedVariance) = (angle - 5, angle + 5, 0.7f, 0.3f));
            return picture;
        }
    });

    // On a short screen everything is smaller, so that the prize stays clear of the players.
    protected override void OnResized() => Transform.LocalScale = new(Math.Min(1, Transform.Rect.Height / Canvas.ReferenceHeight));
}
