namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>The track of the bar that the app starts with; it stands on a picture.</summary>
    public static Sprite LoadingTrack() => Paint("loading track", Round, new Padding(54, 14, 54, 84), (canvas, box) =>
    {
        canvas.Behind(box, Palette.Shade.WithAlpha(0.75f), 30, 0, 40);
        canvas.Behind(box, Palette.Ink, 0, 14);
        canvas.Behind(box, Color.Hex(0x9C7BFF), 0, 6);
        canvas.Fill(box, Color.Hex(0x130733));
        canvas.Inside(box, Color.Black.WithAlpha(0.38f), 5);
    });
}
