/*
 * Plays music and sound effects through audio sources on its own object. The static methods
 * forward to the instance that OnCreate registers and OnDestroy clears, and a key stands for a
 * list of clips from which one is picked at random. Each effect clip gets its own source, made at
 * first use, while all music shares one. A change of music may wait for a fade, so wantedMusic and
 * musicTween record the newest request and let an older one notice that it was replaced. The
 * player's choices are kept in Preferences and applied by muting.
 */
namespace FenloLib.AudioLayer;

/// <summary>The app's one player of music and sound effects. Without a living manager every call does nothing.</summary>
public sealed class GameAudioManager : Component
{
    const string MusicPreference = "Music", SfxPreference = "sfx";

    static GameAudioManager? instance;

    // A source for each effect, so that a quiet one does not turn down a loud one that still sounds.
    readonly Dictionary<GameAudioClip, AudioSource> effects = [];
    /// <summary>
    /// Clips whose loop was started and not yet stopped; starting one again does nothing.
    /// </summary>
    readonly HashSet<GameAudioClip> loops = [];
    AudioSource music = null!;
    /// <summary>
    /// Set as soon as music is requested, while music.Clip changes only after the fade-out.
    /// TryChangeMusic can thus ignore a repeated request during the fade.
    /// </summary>
    AudioClip? wantedMusic;
    Tween? musicTween;

    public AudioConfiguration AudioConfiguration { get; set; } = BuiltInFiles.Load<AudioConfiguration>("config/audio")!;

    public static bool IsAvailable => instance is { IsAlive: true };

    public static bool IsMusicEnabled => Preferences.GetInt(MusicPreference, 1) == 1;

    public static bool IsSfxEnabled => Preferences.GetInt(SfxPreference, 1) == 1;

    internal AudioSource Music => music;

    internal IEnumerable<AudioSource> Sounding => effects.Values.Where(source => source.IsPlaying);

    public static void PlayClip(string key) => instance?.PlayOneShot(instance.Pick(key));

    public static void PlayLoopClip(string key) => instance?.PlayLoop(instance.Pick(key));

    public static void StopLoopClip(string key)
    {
        // Goes through all clips of the key, because the one picked at random when the loop
        // started is not remembered by key.
        foreach (var clip in instance?.AudioConfiguration.MultiAudioConfigs[key] ?? [])
            instance!.StopLoop(clip);
    }

    /// <summary>Changes to the music of the key unless it is playing already.</summary>
    public static bool TryChangeMusic(string key, bool withFade)
    {
        if (instance is null)
            return false;
        var clip = instance.Pick(key);
        // Compares the picked clip and not the key, so a key with several clips can move from one
        // of them to another.
        if (clip.AudioToPlay == instance.wantedMusic)
            return false;
        instance.PlayMusic(clip, withFade).Forget();
        return true;
    }

    public static void ChangeMusic(string key) => instance?.PlayMusic(instance.Pick(key), withFade: true).Forget();

    public static void PlayButtonClicked() => PlayClip("buttonClicked");

    public static void PlayLevelComplete() => PlayClip("levelComplete");

    public static void PlayChestOpen() => PlayClip("chestOpen");

    public static void PlayChestReward() => PlayClip("chestReward");

    public static void PlayRewardToChest() => PlayClip("rewardsToChest");

    public static void PlaySlideSound(bool entrance) => PlayClip(entrance ? "slideIn" : "slideOut");

    public static void PlayFadeSound(bool entrance) => PlayClip(entrance ? "fadeIn" : "fadeOut");

    public static void PlayScaleSound(bool entrance) => PlayClip(entrance ? "scaleIn" : "scaleOut");

    public static void EnableMusic() => Switch(MusicPreference, true);

    public static void DisableMusic() => Switch(MusicPreference, false);

    public static void EnableSfx() => Switch(SfxPreference, true);

    public static void DisableSfx() => Switch(SfxPreference, false);

    /// <summary>Silences the music, which goes on unheard.</summary>
    public static void PauseMusic()
    {
        if (instance is not null)
            instance.music.Muted = true;
    }

    public static void ResumeMusic()
    {
        // Does not simply unmute: music that the player has turned off stays silent.
        if (instance is not null)
            instance.music.Muted = !IsMusicEnabled;
    }

    protected override void OnCreate()
    {
        instance = this;
        Object.SurvivesScenes = true;
        // The source has to exist before PlayMusic uses it. It starts muted when music is off, so
        // the theme still runs and can be heard once music is enabled.
        music = Object.Add<AudioSource>(source => (source.Loop, source.Muted) = (true, !IsMusicEnabled));
        PlayMusic(Pick("mainMusicTheme"), withFade: false).Forget();
    }

    protected override void OnDestroy()
    {
        // A newer manager may have registered itself meanwhile and must stay registered.
        if (instance == this)
            instance = null;
    }

    static void Switch(string preference, bool on)
    {
        // Stored even without a manager; the next one reads the choice when it is created.
        Preferences.Set(preference, on ? 1 : 0);
        Preferences.Save();
        if (instance is null)
            return;
        if (preference == MusicPreference)
            instance.music.Muted = !on;
        else
            foreach (var source in instance.effects.Values)
                source.Muted = !on;
    }

    GameAudioClip Pick(string key) => AudioConfiguration.GetMultiAudioBasedOnKey(key);

    void PlayOneShot(GameAudioClip clip)
    {
        if (IsSfxEnabled && clip.AudioToPlay is { } audio)
            Source(clip).PlayOneShot(audio);
    }

    void PlayLoop(GameAudioClip clip)
    {
        // Adding to the set comes last, so a clip turned away by the other checks is not marked as
        // looping.
        if (!IsSfxEnabled || clip.AudioToPlay is null || !loops.Add(clip))
            return;
        var source = Source(clip);
        (source.Clip, source.Loop) = (clip.AudioToPlay, true);
        source.Play();
    }

    void StopLoop(GameAudioClip clip)
    {
        // A clip in the set has a source, since PlayLoop makes it right after adding the clip.
        if (loops.Remove(clip))
            effects[clip].Stop();
    }

    AudioSource Source(GameAudioClip clip)
    {
        // A new source needs no muting, because both callers get here only while effects are on.
        if (!effects.TryGetValue(clip, out var source))
            effects[clip] = source = Object.Add<AudioSource>(fresh => fresh.Volume = clip.Volume);
        return source;
    }

    async Task PlayMusic(GameAudioClip clip, bool withFade)
    {
        // A clip without a sound leaves the current music and any running fade alone.
        if (clip.AudioToPlay is not { } audio)
            return;
        wantedMusic = audio;
        // Forgotten first: stopping it resumes the request that waits for it.
        var running = musicTween;
        musicTween = null;
        running?.Stop();
        // No fade-out without music to fade, nor when the source still holds the wanted clip: if B
        // is requested over A and then A again during the fade-out, A gets its volume back at
        // once.
        if (!withFade || !music.IsPlaying || music.Clip == audio)
        {
            Start(clip.Volume);
            return;
        }
        var fadeOut = musicTween = FadeMusic(0, Ease.OutQuad);
        await fadeOut;
        // By now a newer request has set musicTween to null or to its own fade, or the object may
        // have been destroyed during the wait.
        if (musicTween != fadeOut || !IsAlive)
            return; // A newer request took over.
        // Starts silent for the fade-in. With the default of 0.6 seconds for each half, the whole
        // change takes 1.2 seconds.
        Start(0);
        // Not awaited, but kept so that the next request can stop it.
        musicTween = FadeMusic(clip.Volume, Ease.InQuad);

        void Start(float volume)
        {
            (music.Volume, music.Clip) = (volume, audio);
            music.Play();
        }
    }

    /// <summary>
    /// Begins at the current volume, so a fade that interrupts another one makes no jump.
    /// </summary>
    Tween FadeMusic(float volume, Ease ease) =>
        Tween.Run(music.Volume, volume, AudioConfiguration.MusicFadeOutDuration, step => music.Volume = step, new() { Ease = ease, Owner = this });
}
