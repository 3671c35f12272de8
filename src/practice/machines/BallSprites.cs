/*
 * Paints all ball pictures in advance, so that drawing a ball takes only a lookup. For each colour
 * the constructor lets Shade compute one large master pixel by pixel, Place shrink it to each size
 * on top of its shadow, and Light derive the brightness levels from that. Get rounds the wanted
 * diameter and shade to the nearest entry. The table is written only during construction, and its
 * images are shared by whoever asks for them.
 */
using System.Numerics;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>
/// Lit plastic balls, painted once for every colour, distance and depth in the pile.
/// Each sprite carries the soft shadow that the ball throws on what lies behind it.
/// </summary>
sealed class BallSprites
{
    /// <summary>A sprite's half width in ball radii: the ball and its shadow.</summary>
    public const float Reach = 1.26f;
    /// <summary>
    /// Odd, so that the middle level is exactly shade 0: 7 * 2 / 14 - 1 = 0.
    /// </summary>
    const int Levels = 15;
    /// <summary>
    /// Gives nine sizes, 56, 60 and so on to 88. Get turns a diameter of 71 into index 4, the ball
    /// of 72 pixels, and clamps what lies outside. The range must stay a multiple of the step, or
    /// the largest size is lost.
    /// </summary>
    const int SmallestBall = 56, LargestBall = 88, SizeStep = 4;
    const int Master = 256;

    /// <summary>
    /// Directions are as the eye sees them: x right, y up in the picture, z towards the viewer. Up
    /// leans towards the viewer because the ball is seen from about 30 degrees above.
    /// </summary>
    static readonly Vector3 Up = new(0, 0.87f, 0.5f);
    static readonly Vector3 Lamp = Vector3.Normalize(new Vector3(-0.3f, 0.85f, 0.5f));

    /// <summary>
    /// The first index is the colour's numeric value, so the 5 must grow with BallColor.
    /// </summary>
    readonly SKImage[,,] sprites = new SKImage[5, (LargestBall - SmallestBall) / SizeStep + 1, Levels];

    public BallSprites()
    {
        // Each colour writes only its own slice of the table, so the parallel loops need no lock.
        Parallel.ForEach(Enum.GetValues<BallColor>(), color =>
        {
            using var master = Shade(Paint(color));
            for (var size = 0; size < sprites.GetLength(1); size++)
            {
                using var ball = Place(master, SmallestBall + size * SizeStep);
                for (var level = 0; level < Levels; level++)
                    sprites[(int)color, size, level] = Light(ball, level * 2f / (Levels - 1) - 1);
            }
        });
    }

    /// <param name="color">The ball's colour.</param>
    /// <param name="diameter">In pixels.</param>
    /// <param name="shade">From -1, under a lamp, over 0, in the open, to 1, buried.</param>
    public SKImage Get(BallColor color, float diameter, float shade) =>
        sprites[(int)color, Math.Clamp((int)MathF.Round((diameter - SmallestBall) / SizeStep), 0, sprites.GetLength(1) - 1), (int)MathF.Round((Math.Clamp(shade, -1, 1) + 1) / 2 * (Levels - 1))];

    /// <summary>
    /// Linear light, not screen values; Pack applies the gamma at the end.
    /// </summary>
    static Vector3 Paint(BallColor color) => color switch
    {
        BallColor.Green => new(0.07f, 0.60f, 0.15f),
        BallColor.Yellow => new(1.00f, 0.62f, 0.02f),
        BallColor.Blue => new(0.03f, 0.24f, 0.92f),
        BallColor.Red => new(0.90f, 0.05f, 0.08f),
        _ => new(0.88f, 0.87f, 0.95f),
    };

    static SKImage Shade(Vector3 paint)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Master, Master, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Writes straight into the bitmap's memory, one uint per pixel, so Pack's byte order must
        // match Rgba8888.
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (var y = 0; y < Master; y++)
            for (var x = 0; x < Master; x++)
            {
                // Pixel centres mapped to -1..1 across the ball; up is reversed because rows run
                // downwards.
                float right = (x + 0.5f) / Master * 2 - 1, up = 1 - (y + 0.5f) / Master * 2;
                var square = right * right + up * up;
                // The distance to the rim in pixels, cut off at 1, so that only the outermost
                // pixel fades and the edge is smooth.
                var alpha = Math.Clamp((1 - MathF.Sqrt(square)) * Master / 2, 0, 1);
                if (alpha == 0)
                    continue;
                var light = Reflect(new Vector3(right, up, MathF.Sqrt(MathF.Max(0, 1 - square))), paint);
                pixels[y * Master + x] = Pack(light, alpha);
            }
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>What the eye gets from one point of the ball, in linear light: paint under a wide lamp, and a clear coat that mirrors the ceiling.</summary>
    static Vector3 Reflect(Vector3 normal, Vector3 paint)
    {
        var facing = Vector3.Dot(normal, Up);
        // The offset lets light creep past the point where the surface turns from the lamp: at a
        // right angle about 0.14 remains instead of 0.
        var lamp = MathF.Pow(Math.Clamp((Vector3.Dot(normal, Lamp) + 0.32f) / 1.32f, 0, 1), 1.4f);
        var sky = 0.5f + 0.5f * facing;
        // Squaring the paint makes its weaker channels fall faster, so shaded parts look richer,
        // not just darker: green's red goes from 0.07 to about 0.008 while its green stays 0.60.
        var deep = paint * paint / MathF.Max(0.2f, MathF.Max(paint.X, MathF.Max(paint.Y, paint.Z)));
        var body = Vector3.Lerp(deep, paint, Math.Clamp(lamp * 1.6f, 0, 1)) * (0.05f + 0.12f * sky + 1.05f * lamp);

        // The line of sight (0, 0, 1) reflected at the normal, which must have length 1.
        Vector3 mirrored = new(2 * normal.Z * normal.X, 2 * normal.Z * normal.Y, 2 * normal.Z * normal.Z - 1);
        var rise = Vector3.Dot(mirrored, Up);
        var edge = MathF.Pow(1 - normal.Z, 4);
        float coat = 0;
        if (rise > 0.05f)
        {
            // Dividing by the rise finds where the reflected ray meets a flat ceiling at height 1.
            // Rays that run level or downwards never get there and are excluded above.
            float across = mirrored.X / rise, along = Vector3.Dot(mirrored, new Vector3(0, -0.5f, 0.87f)) / rise;
            coat = 0.95f * Inside(across + 0.25f, 0.62f, 0.16f) * Inside(along - 0.12f, 0.26f, 0.12f)
                 + 0.10f * Inside(across - 1.5f, 0.25f, 0.25f) * Inside(along, 1.2f, 0.4f);
        }
        var rim = new Vector3(0.35f, 0.75f, 1f) * (edge * 0.30f * Math.Clamp(0.35f + facing, 0, 1));
        return body + new Vector3(coat) + rim;
    }

    /// <summary>
    /// A soft-edged band around 0: with half 0.62 and soft 0.16 it is 1 up to 0.54, 0.5 at 0.62 and
    /// 0 from 0.70.
    /// </summary>
    static float Inside(float value, float half, float soft) => Math.Clamp((half - MathF.Abs(value)) / soft + 0.5f, 0, 1);

    static uint Pack(Vector3 light, float alpha)
    {
        static uint Channel(float value, float alpha)
        {
            // Bends bright values down before clamping, so highlights clip later. Alpha is
            // multiplied in after the gamma, as the premultiplied bitmap expects.
            value = value / (1 + 0.18f * value) * 1.12f;
            return (uint)(MathF.Pow(Math.Clamp(value, 0, 1), 1 / 2.2f) * alpha * 255 + 0.5f);
        }
        return Channel(light.X, alpha) | Channel(light.Y, alpha) << 8 | Channel(light.Z, alpha) << 16 | (uint)(alpha * 255 + 0.5f) << 24;
    }

    /// <summary>The ball as large as it looks at its distance, a little hazy when that is far, on the shadow that it throws.</summary>
    static SKImage Place(SKImage master, int diameter)
    {
        // The two extra pixels leave room for blurred edges: a ball of 56 gets a side of 73.
        var side = (int)MathF.Ceiling(diameter * Reach) + 2;
        float middle = side / 2f, radius = diameter / 2f;
        // 0 from 76 pixels upwards, 1 at 56; it drives the dimming, haze and blur below.
        var far = Math.Clamp((76 - diameter) / 20f, 0, 1);
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var shadow = new SKPaint { Color = new SKColor(8, 6, 30, 175), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius * 0.11f) };
        // Drawn before the ball, a little larger and lower, so that only its rim shows.
        surface.Canvas.DrawCircle(middle + radius * 0.03f, middle + radius * 0.10f, radius * 1.03f, shadow);

        float light = 1.08f - 0.12f * far, haze = 0.05f * far, blur = 0.2f + far * 0.4f;
        using var print = new SKPaint { ColorFilter = Tint(light, light, light, haze * 0.12f, haze * 0.42f, haze * 0.60f), ImageFilter = SKImageFilter.CreateBlur(blur, blur) };
        surface.Canvas.DrawImage(master, SKRect.Create(middle - radius, middle - radius, diameter, diameter), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), print);
        return surface.Snapshot();
    }

    static SKImage Light(SKImage ball, float shade)
    {
        // Shade -1 gives 1.45 times the light, 0 leaves the ball as it is, 1 halves it. Blue loses
        // slightly less in the dark.
        var light = 1 - (shade < 0 ? 0.45f : 0.5f) * shade;
        using var surface = SKSurface.Create(ball.Info);
        using var paint = new SKPaint { ColorFilter = Tint(light, light, light + 0.04f * MathF.Max(0, shade)) };
        surface.Canvas.DrawImage(ball, 0, 0, SKSamplingOptions.Default, paint);
        return surface.Snapshot().ToRasterImage(true);
    }

    /// <summary>
    /// Each row makes one output channel; the last column is added on a scale of 0 to 1. Alpha
    /// passes unchanged, so the outline stays.
    /// </summary>
    static SKColorFilter Tint(float red, float green, float blue, float moreRed = 0, float moreGreen = 0, float moreBlue = 0) => SKColorFilter.CreateColorMatrix(
    [
        red, 0, 0, 0, moreRed,
        0, green, 0, 0, moreGreen,
        0, 0, blue, 0, moreBlue,
        0, 0, 0, 1, 0,
    ]);
}
