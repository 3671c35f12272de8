namespace Engine;

/// <summary>Plays a clip, and any number of one-shots over it. Falls silent with its object.</summary>
public sealed class AudioSource : Component
{
    /// <summary>What the next <see cref="Play"/> starts; a clip that sounds already goes on.</summary>
    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    public bool Muted { get; set; }

    public bool Loop { get; set; }

    public bool IsPlaying => Speaker.Mixer.IsPlaying(this);

    /// <summary>Starts the clip from its beginning, also when it is playing.</summary>
    public void Play()
    {
        Speaker.Mixer.Stop(this, oneShots: false);
        if (Clip is not null)
            Speaker.Mixer.Play(new Voice(this, Clip, isOneShot: false));
    }

    public void PlayOneShot(AudioClip clip) => Speaker.Mixer.Play(new Voice(this, clip, isOneShot: true));

    /// <summary>Ends the clip and every one-shot.</summary>
    public void Stop() => Speaker.Mixer.Stop(this, oneShots: true);

    protected override void OnDisable() => Stop();
}
