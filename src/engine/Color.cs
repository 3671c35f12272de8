/*
 * Holds a colour for the engine's arithmetic and converts it, without a cast, to the types
 * SkiaSharp draws with.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A colour as four floats, 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>From 0xRRGGBB, as the style guide writes colours.</summary>
    public static Color Hex(uint rgb, float alpha = 1) =>
        new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// Alpha is blended like the rest; t isn't clamped, so 2 goes from 0.2 past 0.5 to 0.8.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => new(
        from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);

    /// <summary>
    /// Works as a tint: white leaves the other colour as it is, and the alphas multiply too, 0.5 by
    /// 0.5 giving 0.25.
    /// </summary>
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static implicit operator SKColorF(Color c) => new(c.R, c.G, c.B, c.A);

    public static implicit operator SKColor(Color c) => (SKColor)new SKColorF(c.R, c.G, c.B, c.A);
}
