namespace Engine;

/// <summary>How loud a sound is to the ear, in decibels below full scale, after ITU-R BS.1770.</summary>
static class Loudness
{
    const int Window = AudioClip.Rate / 10;     // the ear takes about this long to hear something at its full loudness

    /// <summary>Of the whole, or else of its loudest tenth of a second.</summary>
    public static double Of(float[] sound, bool whole)
    {
        var energy = new double[sound.Length / 2];
        for (var channel = 0; channel < 2; channel++)
        {
            // The head lifts the highs, and the ear cares little for the lowest tones.
            var head = new Weighting(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var ear = new Weighting(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (var i = 0; i < energy.Length; i++)
            {
                var heard = ear.Next(head.Next(sound[2 * i + channel]));
                energy[i] += heard * heard;
            }
        }

        if (whole)
            return Decibels(energy.Average());
        double running = 0, loudest = 0;
        for (var i = 0; i < energy.Length; i++)
        {
            running += energy[i] - (i < Window ? 0 : energy[i - Window]);
            loudest = Math.Max(loudest, running);
        }
        return Decibels(loudest / Window);
    }

    static double Decibels(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);

    struct Weighting(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        public double Next(double sample)
        {
            var result = b0 * sample + first;
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }
}
