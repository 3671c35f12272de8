/*
 * Builds the signal picture: one image with the feet of all bars over the whole width, and a
 * separate image for each bar. Create fills the fields that UpdateVisuals uses, so a view has to
 * be made through it.
 */
namespace Game.Backend;

public sealed partial class NetworkStatusView
{
    /// <summary>
    /// Lit bars are 24, 42 and 60 high, and three of them with their gaps are 62 wide.
    /// </summary>
    const float LowestBar = 24, Step = 18, Foot = 10, BarWidth = 16, Gap = 7;

    readonly Image[] signalBars = new Image[NetworkConnectionSettings.MaxBars];
    Image zeroBar = null!;

    public static NetworkStatusView Create(SceneObject parent)
    {
        var view = Build.Group(parent, "Signal").Object.Add<NetworkStatusView>().Sized(3 * BarWidth + 2 * Gap, LowestBar + 2 * Step);
        // The feet of all bars, seen also where none stands.
        view.zeroBar = Build.Box(view.Object, Sprite.Draw("signal feet", (canvas, size) =>
        {
            for (var i = 0; i < view.signalBars.Length; i++)
                canvas.Fill(Pen.Box(BarWidth, size.Y, 5, 0, i * (BarWidth + Gap)), Palette.White);
        }), "Feet").At(0, 0, view.Transform.Rect.Width, Foot, Alignment.LowerLeft);
        for (var i = 0; i < view.signalBars.Length; i++)
        {
            view.signalBars[i] = Build.Box(view.Object, Boxes.Flat(Palette.White, 6), "Bar").At(i * (BarWidth + Gap), 0, BarWidth, Foot, Alignment.LowerLeft);
            // With the pivot at the bottom, a bar that changes its height grows upwards and keeps
            // its foot in place.
            view.signalBars[i].Transform.SetPivot(new(0.5f, 0), keepPlace: true);
        }

        // Has to wait until all bars exist, since it goes through the whole array.
        view.UpdateVisuals(0);
        return view;
    }
}
