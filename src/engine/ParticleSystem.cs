using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Small pieces of paper that are thrown into the air, tumble and sink. They are seen within the object's rectangle only.</summary>
public sealed class ParticleSystem : Graphic
{
    readonly List<Particle> particles = [];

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

    /// <summary>The same number gives the same picture.</summary>
    public int? Seed { get; set; }

    public int Count => particles.Count;

    /// <summary>Throws pieces from a place of the rectangle.</summary>
    /// <param name="direction">Degrees from the right, anticlockwise.</param>
    /// <param name="spread">Degrees between the outermost ones.</param>
    /// <param name="speed">Of the fastest one, in units a second.</param>
    public void Burst(int count, Vector2 from, float direction, float spread, float speed)
    {
        var random = Seed is { } seed ? new Random(seed) : Random.Shared;
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((direction + spread * (random.NextSingle() - 0.5f)) * MathF.PI / 180);
            particles.Add(new Particle(
                Clock.GameNow, from, new Vector2(cos, sin) * speed * (0.35f + 0.65f * random.NextSingle()), Colors[i % Colors.Count], 0.5f + 0.5f * random.NextSingle(),
                random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 500, 4 + random.NextSingle() * 8, Sinking * (0.6f + 0.4f * random.NextSingle())));
        }

        Redraw();
    }

    protected override void OnFrame()
    {
        if (particles.Count == 0)
            return;
        particles.RemoveAll(particle => Clock.GameNow - particle.Born >= Lifetime);
        Redraw();
    }

    protected override void OnDisable() => particles.Clear();

    protected override void Draw(SKCanvas canvas, Rect rect)
    {
        if (particles.Count == 0)
            return;
        canvas.ClipRect(SKRect.Create(rect.Width, rect.Height));
        var own = Transform.Rect;
        var piece = SKRect.Create(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var particle in particles)
        {
            var age = (float)(Clock.GameNow - particle.Born);
            // Thrown speed dies away, and the air carries what is left at an even pace.
            var thrown = (1 - MathF.Exp(-Drag * age)) / Drag;
            var place = particle.From + particle.Speed * thrown - new Vector2(0, particle.Sinking * (age - thrown));
            var saved = canvas.Save();
            canvas.Translate(place.X - own.XMin, own.YMax - place.Y);
            canvas.RotateDegrees(particle.Angle + particle.Turning * age);
            canvas.Scale(particle.Scale, particle.Scale * MathF.Cos(particle.Tumbling * age));
            var fading = Math.Clamp((Lifetime - age) / (Lifetime * 0.2f), 0, 1);
            paint.ColorF = particle.Color.WithAlpha(particle.Color.A * fading * DrawColor.A);
            canvas.DrawRoundRect(piece, Corner, Corner, paint);
            canvas.RestoreToCount(saved);
        }
    }

    /// <param name="Turning">Degrees a second, in the plane of the screen.</param>
    /// <param name="Tumbling">Radians a second, about its own short side.</param>
    readonly record struct Particle(double Born, Vector2 From, Vector2 Speed, Color Color, float Scale, float Angle, float Turning, float Tumbling, float Sinking);
}
