/*
 * Adds reverberation in place to stereo samples that lie left and right in turn, fed from a
 * separate input. Each frame reads one old value per delay, gives them to the two sides, then
 * damps, mixes and fades them and writes them back with the new input into one ring buffer. The
 * ringing ends where the sound span ends, so the caller leaves TailFrames after the last input.
 */
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>The reverberation of a small, soft room: eight delays that feed each other, one in each lane of a vector.</summary>
static class Room
{
    public const int TailFrames = (int)(SecondsToSilence * AudioClip.Rate);

    const double SecondsToSilence = 0.9;
    const float Absorbed = 0.45f;       // of the highs, at every reflection
    const int Lanes = 8;
    const int Mask = 4095;              // the longest delay is shorter

    static readonly Vector256<int> Delays = Vector256.Create(1423, 1657, 1871, 2111, 2399, 2707, 3001, 3323);
    static readonly Vector256<float> Left = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0);
    static readonly Vector256<float> Right = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1);

    public static void AddTo(Span<float> sound, ReadOnlySpan<float> input)
    {
        var past = new float[Lanes * (Mask + 1)];
        // Longer delays fade more on each pass, so that all lose 60 decibels within TailFrames:
        // 1423 frames keep about 0.80, 3323 about 0.59.
        var kept = Vector256.Create([.. Enumerable.Range(0, Lanes).Select(n => (float)Math.Pow(0.001, Delays[n] / (double)TailFrames))]);
        var damped = Vector256<float>.Zero;
        for (var i = 0; i < sound.Length; i += 2)
        {
            // Places before the start wrap to slots that are still zero: frame 0 less 1423 gives
            // 2673.
            var places = ((Vector256.Create(i / 2) - Delays) & Vector256.Create(Mask)) * Lanes;
            var heard = Vector256.Create(
                past[places[0]], past[places[1] + 1], past[places[2] + 2], past[places[3] + 3],
                past[places[4] + 4], past[places[5] + 5], past[places[6] + 6], past[places[7] + 7]);
            sound[i] += Vector256.Dot(heard, Left);
            sound[i + 1] += Vector256.Dot(heard, Right);

            damped += (heard - damped) * (1 - Absorbed);
            // Taking a quarter of the sum from each lane mixes all eight without changing their
            // energy, so only damping and fading decide how the sound dies away.
            var shared = Vector256.Create(Vector256.Sum(damped) * 2 / Lanes);
            var next = (damped - shared) * kept + input[i] * Vector256.Abs(Left) + input[i + 1] * Vector256.Abs(Right);
            next.CopyTo(past, (i / 2 & Mask) * Lanes);
        }
    }
}
