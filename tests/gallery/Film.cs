/*
 * Steps the running page on by hand, captures it at intervals and draws the captures row by row
 * onto one bitmap, which is returned as PNG. It must be the only one to step the loop meanwhile,
 * or the intervals would not hold.
 */
using SkiaSharp;

/// <summary>What moves, as a sheet of small pictures, one for each tenth of a second.</summary>
static class Film
{
    const int Columns = 10, Width = 216, Height = 432;

    public static byte[] Shoot(double seconds)
    {
        var pictures = (int)(seconds * 10);
        // Rounds the rows up: 25 pictures need (25 + 9) / 10 = 3 rows, the last of them half
        // filled.
        using var sheet = new SKBitmap(Columns * Width, (pictures + Columns - 1) / Columns * Height);
        using var canvas = new SKCanvas(sheet);
        for (var i = 0; i < pictures; i++)
        {
            // Six steps of a sixtieth make the tenth of a second. They come before the capture, so
            // the first picture shows the page after 0.1 seconds.
            for (var frame = 0; frame < 6; frame++)
                Loop.Step();
            using var shown = Application.Capture(Width, Height);
            using var picture = SKImage.FromEncodedData(shown.EncodePng());
            canvas.DrawImage(picture, i % Columns * Width, i / Columns * Height, SKSamplingOptions.Default);
        }

        return sheet.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
