namespace Engine;

/// <summary>The reverberation of a small, soft room: eight delays that feed each other.</summary>
sealed class Room
{
    public const int TailFrames = (int)(1.2 * AudioClip.Rate);

    const float Absorbed = 0.45f;       // of the highs, at every reflection
    const double SecondsToSilence = 1.1;

    static readonly int[] Lengths = [1423, 1657, 1871, 2111, 2399, 2707, 3001, 3323];
    static readonly float[] Kept = [.. Lengths.Select(length => (float)Math.Pow(0.001, length / (SecondsToSilence * AudioClip.Rate)))];

    readonly float[][] delays = [.. Lengths.Select(length => new float[length])];
    readonly float[] damped = new float[Lengths.Length];
    readonly int[] places = new int[Lengths.Length];

    public void AddTo(float[] sound, float[] input)
    {
        for (var i = 0; i < sound.Length; i += 2)
        {
            var sum = 0f;
            for (var n = 0; n < delays.Length; n++)
            {
                var heard = delays[n][places[n]];
                damped[n] += (heard - damped[n]) * (1 - Absorbed);
                sum += damped[n];
                sound[i + (n & 1)] += (n & 2) == 0 ? heard : -heard;
            }
            sum *= 2f / delays.Length;
            for (var n = 0; n < delays.Length; n++)
            {
                delays[n][places[n]] = input[i + (n & 1)] + (damped[n] - sum) * Kept[n];
                if (++places[n] == delays[n].Length)
                    places[n] = 0;
            }
        }
    }
}
