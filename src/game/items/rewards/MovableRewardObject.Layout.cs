/*
 * Builds the icon that flies to a counter, with its own canvas, two trails and a picture. Create
 * runs for the pool's template; Setup then chooses sprite and trail for each flight.
 */
namespace Game.Rewards;

public sealed partial class MovableRewardObject
{
    const int Order = 890;

    Image myImage = null!;
    SceneObject greenTrail = null!, blueTrail = null!;

    public static MovableRewardObject Create()
    {
        var icon = new SceneObject("Flying reward").Add<MovableRewardObject>().Sized(100, 100);
        icon.Object.Add<Canvas>(canvas => (canvas.Order, canvas.OverridesOrder) = (Order, true));
        icon.greenTrail = AddTrail(Color.Hex(0x8BF58A));
        icon.blueTrail = AddTrail(Color.Hex(0xFF8FCB));
        // Comes after the trails to lie over them, and ignores touches so that buttons beneath its
        // path still work.
        icon.myImage = Build.Group(icon.Object, "Picture").Object.Add<Image>(picture => picture.TakesTouches = false).Fill();
        return icon;

        SceneObject AddTrail(Color color) =>
            Build.Group(icon.Object, "Trail").Object.Add<Trail>(trail => trail.Color = color.WithAlpha(0.8f)).Fill(0, 16, 0, 16).Object;
    }
}
