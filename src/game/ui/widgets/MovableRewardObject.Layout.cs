/*
 * Builds the flying reward in code: a 100 by 100 object with a canvas of its own, two glowing
 * trails and a picture. Create keeps these in fields for the rest of the class.
 */
using Engine;
using Game.Theme;

namespace Game.Ui;

public sealed partial class MovableRewardObject
{
    private const int Order = 890;

    private Image myImage = null!;
    private SceneObject greenTrail = null!, blueTrail = null!;

    public static MovableRewardObject Create()
    {
        var icon = new SceneObject("Flying reward").Add<MovableRewardObject>().Sized(100, 100);
        // Its own order sorts the reward by that number instead of by its place among the objects.
        icon.Object.Add<Canvas>(canvas => (canvas.Order, canvas.OverridesOrder) = (Order, true));
        icon.greenTrail = AddTrail(Palette.Green);
        // The trail in the field named blue is painted with Palette.Pink.
        icon.blueTrail = AddTrail(Palette.Pink);
        icon.myImage = Build.Group(icon.Object, "Picture").Object.Add<Image>(picture => picture.TakesTouches = false).Fill();
        return icon;

        SceneObject AddTrail(Color color)
        {
            var glow = Build.Box(icon.Object, Boxes.Glow(color), "Trail").Fill(-60, -60, -60, -60);
            glow.TakesTouches = false;
            return glow.Object;
        }
    }
}
