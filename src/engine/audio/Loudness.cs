using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>How loud a sound is to the ear, in decibels below full scale, after ITU-R BS.1770.</summary>
static class Loudness
{
    const int Window = AudioClip.Rate / 10;     // the ear takes about this long to hear something at its full loudness

    /// <summary>Of the whole, or else of its loudest tenth of a second.</summary>
    public static double Of(ReadOnlySpan<float> sound, bool whole)
    {
        // The head lifts the highs, and the ear cares little for the lowest tones.
        var head = new Weighting(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        var ear = new Weighting(1, -2, 1, -1.99004745483398, 0.99007225036621);
        var window = new double[Window];
        double sum = 0, running = 0, loudest = 0;
        for (int i = 0, place = 0; i < sound.Length; i += 2)
        {
            var heard = ear.Next(head.Next(Vector128.Create((double)sound[i], sound[i + 1])));
            var energy = Vector128.Dot(heard, heard);
            sum += energy;
            running += energy - window[place];
            loudest = Math.Max(loudest, running);
            window[place] = energy;
            if (++place == Window)
                place = 0;
        }

        return -0.691 + 10 * Math.Log10((whole ? sum / (sound.Length / 2) : loudest / Window) + 1e-12);
    }

    /// <summary>A filter for both channels at once.</summary>
    struct Weighting(double b0, double b1, double b2, double a1, double a2)
    {
        Vector128<double> first, second;

        public Vector128<double> Next(Vector128<double> sample)
        {
            var result = b0 * sample + first;
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }
}
