/*
 * Makes the raw wave from noise or from a table of one cycle, then filters it and shapes its
 * loudness, all in the caller's span. Each sample is overwritten first, so the span need not be
 * cleared. The envelope comes last, so the filter cannot ring on past the fade. Pitch and cutoff
 * are worked out anew every Control frames, while phases and filter state carry on from one
 * stretch to the next and keep the wave unbroken.
 */
namespace Engine;

/// <summary>Renders one note of a <see cref="SoundLayer"/>, in one channel.</summary>
static class Tone
{
    const int Rate = AudioClip.Rate;
    const int TableBits = 11;
    const int Control = 32;                 // frames between two looks at what changes slowly
    const double VibratoRate = 5.2;
    const double Cycle = 4294967296.0;      // phases are whole numbers that wrap by themselves

    // Few harmonics: round tones, and nothing above what the sample rate can hold.
    static readonly float[] Sine = Table(1, _ => 1);
    /// <summary>
    /// Only odd harmonics, with alternating signs: 1, -1/9, 1/25.
    /// </summary>
    static readonly float[] Triangle = Table(13, n => n % 2 == 0 ? 0 : (n % 4 == 1 ? 1.0 : -1.0) / (n * n));
    static readonly float[] Saw = Table(14, n => 0.6 / n);
    static readonly float[] Hollow = Table(11, n => n % 2 == 0 ? 0 : 0.8 / n);

    public static void Render(Span<float> tone, SoundLayer layer, double pitch, int held, int seed)
    {
        if (layer.Wave == Wave.Noise)
            Noise(tone, (uint)seed);
        else
            Oscillate(tone, layer, pitch);
        if (layer.Filter != Filter.None)
            Sift(tone, layer);
        Shape(tone, layer, held);
    }

    static void Noise(Span<float> tone, uint seed)
    {
        // The lowest bit is set because this generator would never leave zero. The same seed gives
        // the same noise.
        var state = seed * 2654435761 + 1013904223 | 1;
        foreach (ref var sample in tone)
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            sample = (int)state / 2147483648f;
        }
    }

    static void Oscillate(Span<float> tone, SoundLayer layer, double pitch)
    {
        var table = layer.Wave switch { Wave.Triangle => Triangle, Wave.Saw => Saw, Wave.Hollow => Hollow, _ => Sine };
        uint phase = 0, bellPhase = 0;
        for (var from = 0; from < tone.Length; from += Control)
        {
            var seconds = (double)from / Rate;
            // Vibrato grows to its full depth over the first half second.
            var vibrato = layer.Vibrato == 0 ? 0 : layer.Vibrato * Math.Min(1, 2 * seconds) * Math.Sin(Math.Tau * VibratoRate * seconds);
            var frequency = 440 * Math.Pow(2, (pitch - 69 + vibrato + SlideAt(layer, seconds)) / 12);
            // The part of a cycle that one frame takes, scaled to 32 bits so that overflow begins
            // the next cycle: 440 Hz gives 39370533.
            var step = (uint)(frequency / Rate * Cycle);
            var bellStep = (uint)(frequency * layer.BellRatio / Rate * Cycle);
            // Bell is a depth in radians, turned into units of phase here. After BellTime about 2
            // percent of it is left.
            var bell = (float)(layer.Bell * Math.Exp(-4 * seconds / layer.BellTime) / Math.Tau * Cycle);
            var part = tone[from..Math.Min(from + Control, tone.Length)];
            // A bend below 1/2000 of a cycle is left out. With a positive BellTime the depth only
            // falls, so the halted bellPhase is not needed again.
            if (bell < Cycle / 2000)
                foreach (ref var sample in part)
                {
                    sample = At(table, phase);
                    phase += step;
                }
            else
                foreach (ref var sample in part)
                {
                    // The way through long lets a negative bend wrap: -2^30 becomes 3 * 2^30, a
                    // quarter of a cycle back.
                    sample = At(table, phase + (uint)(long)(At(Sine, bellPhase) * bell));
                    phase += step;
                    bellPhase += bellStep;
                }
        }
    }

    /// <summary>A state variable filter; it stays in tune and calm while its cutoff moves.</summary>
    static void Sift(Span<float> tone, SoundLayer layer)
    {
        double damping = 1 / layer.Resonance, first = 0, second = 0;
        for (var from = 0; from < tone.Length; from += Control)
        {
            var cutoff = layer.Cutoff * Math.Pow(2, SlideAt(layer, (double)from / Rate) / 12);
            // Held to 0.45 of the rate, 21600 Hz, because the tangent runs off to infinity at 0.5.
            var g = Math.Tan(Math.PI * Math.Min(cutoff / Rate, 0.45));
            var scale = 1 / (1 + g * (g + damping));
            foreach (ref var sample in tone[from..Math.Min(from + Control, tone.Length)])
            {
                // Solves the feedback within this sample, so high must come before band and band
                // before low. What first and second hold afterwards belongs to the next sample.
                var high = (sample - (damping + g) * first - second) * scale;
                var band = first + g * high;
                var low = second + g * band;
                first = band + g * high;
                second = low + g * band;
                // Multiplying by damping keeps the peak of the band at 1, whatever the Resonance.
                sample = (float)(layer.Filter switch { Filter.Low => low, Filter.Band => band * damping, _ => high });
            }
        }
    }

    static void Shape(Span<float> tone, SoundLayer layer, int held)
    {
        var attack = (int)(layer.Attack * Rate);
        var decay = (float)(layer.Decay * Rate);
        var sustain = (float)layer.Sustain;
        // A struck note has no release, so the limit lies past its last sample.
        var release = sustain > 0 ? held : tone.Length;
        for (var i = 0; i < tone.Length; i++)
        {
            // With a Sustain of 0.5, halfway through the decay this is 0.5 + 0.5 * 0.0625, about
            // 0.53.
            var level = sustain + (1 - sustain) * Fall((i - attack) / decay);
            if (i < attack)
                level = Rise(i / (float)attack);
            // Multiplied, not set, so a note let go during its attack or decay fades from the
            // level it has. Without a Release the tone ends at held, and the division by zero is
            // not reached.
            if (i >= release)
                level *= Fall((i - release) / (float)(tone.Length - release));
            tone[i] *= level;
        }
    }

    static float Rise(float part) => part * part * (3 - 2 * part);

    /// <summary>From 1 to 0: close to how struck things fade, and truly silent at its end.</summary>
    static float Fall(float part)
    {
        var left = 1 - Math.Clamp(part, 0, 1);
        return left * left * left * left;
    }

    static double SlideAt(SoundLayer layer, double seconds)
    {
        // Fast at first, then easing into the pitch: a Slide of 12 is down to 3 semitones halfway
        // through SlideTime.
        var left = 1 - Math.Min(1, seconds / layer.SlideTime);
        return layer.Slide * left * left;
    }

    static float At(float[] table, uint phase)
    {
        // The upper 11 bits choose an entry, the lower 21 how far to go towards the next. At index
        // 2047 that is the extra entry of Table, which closes the cycle.
        var index = phase >> (32 - TableBits);
        var part = (phase << TableBits) / 4294967296f;
        return table[index] + (table[index + 1] - table[index]) * part;
    }

    static float[] Table(int harmonics, Func<int, double> strength)
    {
        var table = new float[(1 << TableBits) + 1];
        for (var i = 0; i < table.Length; i++)
            table[i] = (float)Enumerable.Range(1, harmonics).Sum(n => strength(n) * Math.Sin(Math.Tau * n * i / (table.Length - 1)));
        return table;
    }
}
