using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Small pieces that are thrown into the air, tumble and sink, all at once or in a steady stream: paper, or sparks with a tail.
/// They are seen within the object's rectangle only.
/// </summary>
public sealed class ParticleSystem : Graphic
{
    readonly List<Particle> particles = [];
    Action? throwNext;
    double nextThrow, pause;

    public ParticleSystem() => TakesTouches = false;

    public IReadOnlyList<Color> Colors { get; set; } = [Color.White];

    /// <summary>Of the largest piece.</summary>
    public Vector2 Size { get; set; } = new(26, 42);

    public float Corner { get; set; } = 8;

    /// <summary>Seconds that a piece lasts; it fades in the last part of them.</summary>
    public float Lifetime { get; set; } = 3;

    /// <summary>How fast a piece sinks in the end, in units a second.</summary>
    public float Sinking { get; set; } = 520;

    /// <summary>How much of its speed a piece loses each second, as the exponent of its decay.</summary>
    public float Drag { get; set; } = 2.4f;

    /// <summary>How large a piece is in the course of its life (0 to 1), as a part of its size.</summary>
    public Func<float, float>? SizeOverLife { get; set; }

    /// <summary>In the course of its life; none keeps the piece's own colour.</summary>
    public Func<float, Color>? ColorOverLife { get; set; }

    /// <summary>Seconds of its way that a piece draws behind it.</summary>
    public float Tail { get; set; }

    /// <summary>Throws pieces from a place of the rectangle.</summary>
    /// <param name="direction">Degrees from the right, anticlockwise.</param>
    /// <param name="spread">Degrees between the outermost ones.</param>
    /// <param name="speed">Of the fastest one, in units a second.</param>
    public void Burst(int count, Vector2 from, float direction, float spread, float speed)
    {
        for (var i = 0; i < count; i++)
            Throw(i, from, direction, spread, speed);
        Redraw();
    }

    /// <summary>Throws one piece after the other, until it is stopped.</summary>
    /// <param name="rate">Pieces a second.</param>
    public void Stream(float rate, Vector2 from, float direction, float spread, float speed)
    {
        var number = 0;
        (throwNext, nextThrow, pause) = (() => Throw(number++, from, direction, spread, speed), Clock.GameNow, 1 / rate);
    }

    /// <summary>What flies flies on.</summary>
    public void StopStream() => throwNext = null;

    protected override void OnFrame()
    {
        for (; throwNext is not null && nextThrow <= Clock.GameNow; nextThrow += pause)
            throwNext();
        if (particles.Count == 0)
            return;
        particles.RemoveAll(particle => Clock.GameNow - particle.Born >= Lifetime);
        Redraw();
    }

    protected override void OnDisable()
    {
        StopStream();
        particles.Clear();
    }

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (particles.Count == 0)
            return;
        canvas.ClipRect(SKRect.Create(rect.Width, rect.Height));
        var own = Transform.Rect;
        var piece = SKRect.Create(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        foreach (var particle in particles)
        {
            var age = (float)(Clock.GameNow - particle.Born);
            var life = age / Lifetime;
            var fading = Math.Clamp((1 - life) / 0.2f, 0, 1);
            var color = ColorOverLife?.Invoke(life) ?? particle.Color;
            paint.ColorF = color.WithAlpha(color.A * fading * DrawColor.A);
            var place = OnPaper(PlaceOf(particle, age));
            var scale = particle.Scale * (SizeOverLife?.Invoke(life) ?? 1);
            if (Tail > 0)
            {
                paint.StrokeWidth = Size.X * scale * 0.5f;
                canvas.DrawLine(OnPaper(PlaceOf(particle, Math.Max(0, age - Tail))), place, paint);
            }

            var saved = canvas.Save();
            canvas.Translate(place);
            canvas.RotateDegrees(particle.Angle + particle.Turning * age);
            canvas.Scale(scale, scale * MathF.Cos(particle.Tumbling * age));
            canvas.DrawRoundRect(piece, Corner, Corner, paint);
            canvas.RestoreToCount(saved);
        }

        SKPoint OnPaper(Vector2 place) => new(place.X - own.XMin, own.YMax - place.Y);
    }

    // Thrown speed dies away, and the air carries what is left at an even pace.
    Vector2 PlaceOf(Particle particle, float age)
    {
        var thrown = (1 - MathF.Exp(-Drag * age)) / Drag;
        return particle.From + particle.Speed * thrown - new Vector2(0, particle.Sinking * (age - thrown));
    }

    void Throw(int number, Vector2 from, float direction, float spread, float speed)
    {
        var random = Random.Shared;
        var (sin, cos) = MathF.SinCos((direction + spread * (random.NextSingle() - 0.5f)) * MathF.PI / 180);
        particles.Add(new Particle(
            Clock.GameNow, from, new Vector2(cos, sin) * speed * (0.35f + 0.65f * random.NextSingle()), Colors[number % Colors.Count], 0.5f + 0.5f * random.NextSingle(),
            random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 500, 4 + random.NextSingle() * 8, Sinking * (0.6f + 0.4f * random.NextSingle())));
    }

    /// <param name="Turning">Degrees a second, in the plane of the screen.</param>
    /// <param name="Tumbling">Radians a second, about its own short side.</param>
    readonly record struct Particle(double Born, Vector2 From, Vector2 Speed, Color Color, float Scale, float Angle, float Turning, float Tumbling, float Sinking);
}
