/*
 * Builds one seat of the header and the effects that pop up below it. Create makes the same parts
 * for everybody, but isOwn changes their size, colours and places, and the rest of the class asks
 * it later for sounds and for when the seat darkens. The icons and the gain start at scale zero
 * and are seen only while an animation enlarges them.
 */
namespace Game.Machines;

public sealed partial class MachineHeaderAvatar
{
    /// <summary>
    /// GainRise is how far the gained points float up from their place.
    /// </summary>
    const float OwnScale = 1.15f, OthersScale = 0.9f, GainRise = 120;

    bool isOwn;
    Image crown = null!, grabIcon = null!, boosterIcon = null!;
    Label nickname = null!, scoreText = null!, gainText = null!;
    Vector2 gainPlace;
    SceneObject outOfMovesLook = null!;

    /// <param name="isOwn">The local player's: larger, in gold, and what he gains pops up where his claw is.</param>
    public static MachineHeaderAvatar Create(SceneObject parent, bool isOwn)
    {
        var seat = Build.Group(parent, "Seat").Object.Add<MachineHeaderAvatar>().Sized(318, 150);
        seat.isOwn = isOwn;
        // Scales the whole seat with its pop-ups: 318 wide becomes about 366 for the local player
        // and 286 for the others.
        seat.Transform.LocalScale = new Vector3(isOwn ? OwnScale : OthersScale);
        var place = seat.Object;
        place.Add<Image>().Sprite = MachineBoxes.Seat(isOwn);
        seat.cosmeticAvatar = new CosmeticAvatarViewUnifier(Build.Face(place, "avatar-default", 122, isOwn).At(14, 14));
        seat.nickname = Build.Text(place, "", TextStyles.Small, TextAlign.Left).At(152, 18, 154, 36);
        seat.scoreText = Build.Text(place, "0", TextStyles.Black(74).Outlined(), TextAlign.Left).At(150, 60, 156, 74);

        // Lies over everything but the crown.
        seat.outOfMovesLook = Build.Box(place, Boxes.Flat(Palette.Ink.WithAlpha(0.6f), 44), "Out of grabs").Fill().Object;
        Build.Picture(seat.outOfMovesLook, "claw").At(26, 26, 98, 98);
        seat.crown = Build.Picture(place, "crown").At(-18, -44, 96, 96);
        seat.crown.Transform.LocalAngles = new(0, 0, 16);

        // The real claw hangs below the player's own seat: beside it.
        var aside = isOwn ? 150 : 0;
        seat.grabIcon = Build.Picture(place, "claw-open").At(aside, 176, 100, 100, Alignment.UpperCenter);
        seat.boosterIcon = Build.Picture(place, "extra-grab").At(aside, 176, 120, 120, Alignment.UpperCenter);
        // The local player's gain is larger and far below the seat, over the play area; the
        // others' gains stay close under theirs.
        seat.gainText = isOwn
            ? Build.Text(place, "", TextStyles.Prize(116)).At(188, 664, 400, 130, Alignment.UpperCenter)
            : Build.Text(place, "", TextStyles.Prize(84)).At(0, 260, 300, 90, Alignment.UpperCenter);
        seat.gainText.Transform.LocalAngles = new(0, 0, 6);
        // AnimateScore moves the text away, so its place is kept here and each new gain starts
        // from it.
        seat.gainPlace = seat.gainText.Transform.AnchoredPosition;
        foreach (var popUp in new Component[] { seat.grabIcon, seat.boosterIcon, seat.gainText })
            popUp.Transform.LocalScale = default;
        return seat;
    }
}
