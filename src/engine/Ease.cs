/*
 * Builds curves out of other curves: Out turns one round, InOut joins both halves, and each asks
 * the wrapped Ease through At. Static fields are set in textual order, so an In curve has to stand
 * above those made from it.
 */
namespace Engine;

/// <summary>The course of a motion: takes 0 to 1 and gives 0 to 1, or beyond where it overshoots.</summary>
public sealed class Ease(Func<float, float> curve)
{
    const float Overshoot = 1.70158f;

    public static readonly Ease Linear = new(t => t);
    public static readonly Ease InSine = new(t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static readonly Ease OutSine = Out(InSine), InOutSine = InOut(InSine);
    public static readonly Ease InQuad = Power(2), OutQuad = Out(InQuad), InOutQuad = InOut(InQuad);
    public static readonly Ease InCubic = Power(3), OutCubic = Out(InCubic), InOutCubic = InOut(InCubic);
    public static readonly Ease InQuart = Power(4), OutQuart = Out(InQuart), InOutQuart = InOut(InQuart);
    /// <summary>
    /// The power alone would give about 0.001 at 0, so the start is pinned.
    /// </summary>
    public static readonly Ease InExpo = new(t => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, 10 * (t - 1)));
    public static readonly Ease OutExpo = Out(InExpo), InOutExpo = InOut(InExpo);
    public static readonly Ease InBack = InBackBy(Overshoot), OutBack = OutBackBy(Overshoot), InOutBack = InOut(InBack);

    /// <summary>
    /// Dips below zero first: with 1.70158, t = 0.5 gives 0.25 * (1.35079 - 1.70158), about -0.088.
    /// </summary>
    public static Ease InBackBy(float overshoot) => new(t => t * t * ((overshoot + 1) * t - overshoot));

    public static Ease OutBackBy(float overshoot) => Out(InBackBy(overshoot));

    public static implicit operator Ease(Func<float, float> curve) => new(curve);

    public float At(float t) => curve(t);

    static Ease Power(int power) => new(t => MathF.Pow(t, power));

    static Ease Out(Ease into) => new(t => 1 - into.At(1 - t));

    /// <summary>
    /// With InQuad, 0.25 gives 0.125 and 0.75 gives 0.875.
    /// </summary>
    static Ease InOut(Ease into) => new(t => t < 0.5f ? into.At(t * 2) / 2 : 1 - into.At(2 - t * 2) / 2);
}
