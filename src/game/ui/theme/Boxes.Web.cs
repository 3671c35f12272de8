using SkiaSharp;

namespace Game.Ui;

public static partial class Boxes
{
    /// <summary>The upper edge of a sheet that shows a web page; its shadow falls on the page.</summary>
    public static Sprite PageBar() => Sprite.Draw("page bar", (canvas, size) =>
    {
        using var bar = Pen.Box(size.X, size.Y, 0);
        var saved = canvas.Save();
        canvas.ClipRect(new SKRect(-10, size.Y, size.X + 10, size.Y + 60));
        canvas.Behind(bar, Palette.Shade.WithAlpha(0.31f), 22, 0, 26);
        canvas.Behind(bar, Palette.Ink, 7);
        canvas.RestoreToCount(saved);

        // Its lower corners lie below the bar.
        using var sheet = Pen.Box(size.X, size.Y + 80, 52);
        canvas.Save();
        canvas.ClipRect(new SKRect(-10, -90, size.X + 10, size.Y));
        canvas.Behind(sheet, Palette.Shade.WithAlpha(0.69f), -30, 0, 60);
        canvas.Behind(sheet, Palette.Ink, 0, 8);
        canvas.ClipRoundRect(sheet, SKClipOperation.Intersect, true);
        canvas.Fill(bar, new(Color.Hex(0x8A5CFF), 0), new(Color.Hex(0x5D34DE), 0.6f), new(Color.Hex(0x4A2BB5), 1));
        canvas.Inside(bar, Color.Hex(0xA98AFF), -5);
        canvas.Inside(sheet, Palette.White.WithAlpha(0.44f), 7);
        canvas.RestoreToCount(saved);
    }, new Padding(10, 90, 10, 60));
}
