/*
 * Plays sounds through the static GameAudioManager and looks at the sources of the instance that
 * Start puts into the active scene. The clips differ in volume, which shows whether each keeps its
 * own. Loop and preferences are static too, so the constructor and Dispose both reset them;
 * otherwise a switch or a manager would pass from one test to the next.
 */
using Xunit;

namespace Game.Tests.Framework;

public sealed class AudioTests : IDisposable
{
    static readonly GameAudioClip Theme = Clip(0.5f), Match = Clip(0.8f), Results = Clip(1), Bell = Clip(1), Breath = Clip(0.2f), Hum = Clip(1), Buzz = Clip(1);

    public AudioTests()
    {
        Loop.Reset();
        Preferences.Open(null);
    }

    public void Dispose()
    {
        Loop.Reset();
        Preferences.Open(null);
    }

    [Fact]
    public void The_newest_music_wins_whatever_was_fading()
    {
        var manager = Start();
        GameAudioManager.ChangeMusic("match");
        Loop.Step(0.3f);
        // After 0.3 seconds Theme still sounds, but below its own 0.5: the old clip fades out
        // before the new one takes over the source.
        Assert.Equal((Theme.AudioToPlay, true), (manager.Music.Clip, manager.Music.Volume < 0.5f));
        Assert.True(GameAudioManager.TryChangeMusic("results", withFade: true));
        // Results is already on its way, so asking again is refused although Theme is still the
        // clip in the source.
        Assert.False(GameAudioManager.TryChangeMusic("results", withFade: true));
        Assert.Equal(Theme.AudioToPlay, manager.Music.Clip);

        // Three seconds let the fade end. Match, asked for first, must not turn up after Results.
        for (var i = 0; i < 30; i++)
            Loop.Step(0.1f);

        Assert.Equal((Results.AudioToPlay, 1), (manager.Music.Clip, manager.Music.Volume));
    }

    [Fact]
    public void Stopping_a_key_stops_every_clip_of_it_that_loops()
    {
        var manager = Start();
        // Fifty calls bring up both clips of the key, yet leave just two sources: a clip that
        // already loops is not started again.
        for (var i = 0; i < 50; i++)
            GameAudioManager.PlayLoopClip("electric");
        Assert.Equal(2, manager.Sounding.Count());

        GameAudioManager.StopLoopClip("electric");
        Assert.Empty(manager.Sounding);
    }

    [Fact]
    public void A_quiet_sound_does_not_turn_down_a_loud_one()
    {
        var manager = Start();
        GameAudioManager.PlayClip("bell");
        GameAudioManager.PlayClip("breath");
        Assert.Equal([1, 0.2f], manager.Sounding.Select(source => source.Volume));
    }

    [Fact]
    public void The_players_switches_are_kept_and_silence_what_plays()
    {
        // The switch is thrown before there is a manager, so the new one must start muted from
        // what was kept, with its music running all the same.
        GameAudioManager.DisableMusic();
        var manager = Start();
        Assert.True(manager.Music is { Muted: true, IsPlaying: true });
        // Resuming does not override the player's switch; the music stays muted until EnableMusic.
        GameAudioManager.ResumeMusic();
        Assert.True(manager.Music.Muted);
        GameAudioManager.EnableMusic();
        Assert.False(manager.Music.Muted);

        GameAudioManager.PlayClip("bell");
        GameAudioManager.DisableSfx();
        Assert.All(manager.Sounding, source => Assert.True(source.Muted));
        GameAudioManager.PlayClip("breath");
        // With effects off, breath is not even started, so the muted bell remains the single
        // source.
        Assert.Single(manager.Sounding);
    }

    [Fact]
    public void Without_a_manager_nothing_happens()
    {
        GameAudioManager.PlayButtonClicked();
        GameAudioManager.StopLoopClip("electric");
        Assert.False(GameAudioManager.TryChangeMusic("match", withFade: true));
    }

    [Fact]
    public void Every_configured_sound_exists() =>
        Assert.All(BuiltInFiles.Load<AudioConfiguration>("config/audio")!.MultiAudioConfigs,
            entry => Assert.All(entry.Value, clip => Assert.NotNull(clip.AudioToPlay)));

    /// <summary>
    /// Twenty seconds of silence outlast the time each test runs, so a clip does not end by itself.
    /// </summary>
    static GameAudioClip Clip(float volume) => new() { AudioToPlay = new AudioClip(new float[AudioClip.Rate * 20]), Volume = volume };

    static GameAudioManager Start()
    {
        var home = new SceneObject("Audio");
        var manager = home.Add<GameAudioManager>(fresh => fresh.AudioConfiguration = new AudioConfiguration
        {
            MultiAudioConfigs = new Dictionary<string, IReadOnlyList<GameAudioClip>>
            {
                ["mainMusicTheme"] = [Theme],
                ["match"] = [Match],
                ["results"] = [Results],
                ["bell"] = [Bell],
                ["breath"] = [Breath],
                ["electric"] = [Hum, Buzz],
            },
        });
        Scene.Active.Add(home);
        return manager;
    }
}
