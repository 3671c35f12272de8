namespace Engine;

/// <summary>Adds up all that sounds. The list of voices is replaced, never changed, so the sound device's thread reads it without a lock.</summary>
sealed class Mixer
{
    const float Ceiling = 0.95f;
    const float LimiterRelease = 0.99993f;    // back to full volume within half a second

    volatile Voice[] voices = [];
    float peak;
    double skipped;

    public void Play(Voice voice) => voices = [.. voices.Where(other => !other.Ended), voice];

    public void Stop(AudioSource source, bool oneShots)
    {
        foreach (var voice in voices)
            if (voice.Source == source && (oneShots || !voice.IsOneShot))
                voice.Stop();
    }

    public bool IsPlaying(AudioSource source) => voices.Any(voice => voice.Source == source && voice.IsPlaying);

    /// <summary>Fills the block with the sound that comes next.</summary>
    public void Mix(Span<float> block)
    {
        block.Clear();
        foreach (var voice in voices)
            voice.AddTo(block);

        // Follows the loudest sample of the recent past and turns everything down by what that one is too loud.
        foreach (ref var sample in block)
        {
            peak = Math.Max(Math.Abs(sample), peak * LimiterRelease);
            if (peak > Ceiling)
                sample *= Ceiling / peak;
        }
    }

    /// <summary>Lets time pass without making any sound.</summary>
    public void Skip(double seconds)
    {
        skipped += seconds * AudioClip.Rate;
        var frames = (int)skipped;
        skipped -= frames;
        foreach (var voice in voices)
            voice.Skip(frames);
    }
}
