namespace Engine;

/// <summary>One clip as it sounds. The frame loop starts and stops it, the sound device's thread moves it on.</summary>
sealed class Voice(AudioSource source, AudioClip clip, bool isOneShot)
{
    int position;
    float? gain;
    volatile bool stopped, ended;

    public AudioSource Source => source;

    public bool IsOneShot => isOneShot;

    public bool IsPlaying => !stopped && !ended;

    /// <summary>Nothing of it is left to be heard: a stopped voice still fades out for one block.</summary>
    public bool Ended => ended;

    public void Stop() => stopped = true;

    public void AddTo(Span<float> block)
    {
        if (ended)
            return;
        if (clip.Samples is not { } samples)
        {
            ended = stopped;
            return;
        }

        // Reaching the new volume over the whole block keeps changes free of clicks.
        var target = stopped || source.Muted ? 0 : source.Volume;
        var volume = gain ?? target;
        var step = (target - volume) / (block.Length / 2);
        while (block.Length > 0 && !ended)
        {
            var part = samples.AsSpan(position, Math.Min(block.Length, samples.Length - position));
            for (var i = 0; i < part.Length; i += 2)
            {
                volume += step;
                block[i] += part[i] * volume;
                block[i + 1] += part[i + 1] * volume;
            }
            block = block[part.Length..];
            MoveOn(part.Length, samples.Length);
        }
        gain = target;
        ended |= stopped;
    }

    public void Skip(int frames)
    {
        MoveOn(2L * frames, 2 * clip.Frames);
        ended |= stopped;
    }

    void MoveOn(long samples, int length)
    {
        var reached = position + samples;
        if (reached >= length && (isOneShot || !source.Loop || length == 0))
            ended = true;
        else
            position = (int)(reached % length);
    }
}
