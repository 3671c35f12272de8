/*
 * Listens to an AudioSource by pulling frames out of the shared Speaker.Mixer, without a sound
 * device. Time passes only when Hear or Speaker.Advance asks for it, so every test can count
 * frames exactly, at 48,000 to the second. Speaker is static and outlives a test, hence the reset
 * before and after each one. The last test alone opens a device, with SDL's dummy driver, and
 * there the device does the pulling.
 */
using SDL;
using Xunit;

namespace Engine.Tests;

public sealed class AudioSourceTests : IDisposable
{
    readonly AudioSource source = new();

    public AudioSourceTests() => Speaker.Reset();

    public void Dispose() => Speaker.Reset();

    [Fact]
    public void A_loop_has_no_gap_and_a_muted_one_plays_on()
    {
        // Frame n has the value n / 1000, so a heard sample tells which frame was played.
        source.Clip = Steps(700);
        source.Loop = true;
        source.Play();

        var first = Hear(1000);
        Assert.Equal(Enumerable.Range(0, 1000).Select(frame => frame % 700 / 1000f), first);

        source.Muted = true;
        // The first 100 frames leave room for the fade into silence, and only the next 100 must be
        // zero.
        Hear(100);
        Assert.All(Hear(100), sample => Assert.Equal(0, sample));
        source.Muted = false;
        Hear(100);
        // 1000 + 100 + 100 + 100 frames have passed. The clip of 700 must now be at frame 600,
        // which is 0.6, as if it had never been muted.
        Assert.Equal(1300 % 700 / 1000f, Hear(1)[0]);
    }

    [Fact]
    public void One_shots_overlap_and_follow_the_volume()
    {
        var clip = Level(0.2f, 4000);
        source.PlayOneShot(clip);
        Hear(1000);
        source.PlayOneShot(clip);
        // Both shots sound here: 0.2 + 0.2.
        Assert.Equal(0.4f, Hear(1000)[^1], 3);

        source.Volume = 0.5f;
        var change = Hear(1000);
        Assert.Equal(0.2f, change[^1], 3);
        AssertSmooth(change);

        Hear(1000);
        // 4000 frames have passed, so the first shot is over. The second one, started 1000 frames
        // later, is left with 0.2 at half volume.
        Assert.Equal(0.1f, Hear(500)[0], 3);
        // Goes to frame 5100, past the second shot's end at 5000.
        Hear(600);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Stopping_is_heard_as_a_short_fade_and_seen_at_once()
    {
        source.Clip = Level(0.5f, 100_000);
        source.Play();
        // The clip plays twice at once, as the source's own and as a shot, and Stop must end both.
        source.PlayOneShot(source.Clip);
        Hear(500);
        source.Stop();

        Assert.False(source.IsPlaying);
        AssertSmooth(Hear(500));
        // The fade has to be over within the 500 frames heard before.
        Assert.All(Hear(500), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_source_falls_silent_with_its_object()
    {
        var item = new SceneObject("radio");
        Scene.Open("Room").Add(item);
        var radio = item.Add<AudioSource>(it => it.Clip = Level(0.5f, 1000));
        radio.Play();
        Assert.True(radio.IsPlaying);
        item.IsActive = false;
        Assert.False(radio.IsPlaying);
    }

    [Fact]
    public void Many_loud_sounds_never_clip_and_a_lone_one_is_left_alone()
    {
        source.PlayOneShot(Level(0.9f, 48_000));
        Assert.Equal(0.9f, Hear(500)[^1]);
        // With the long sound that still plays these are nine, which would add up to 8.1.
        for (var i = 0; i < 8; i++)
            source.PlayOneShot(Level(0.9f, 1000));

        Assert.All(Hear(1000), sample => Assert.InRange(sample, 0.5f, 1));
        // Gives the mixer time to come back to full level. Up to the last assertion 42,000 frames
        // are heard, so the sound of 48,000 is still playing, now alone.
        Hear(40_000);
        Assert.Equal(0.9f, Hear(500)[^1], 3);
    }

    [Fact]
    public void Without_a_sound_device_the_engines_clock_moves_the_sound_on()
    {
        source.Clip = Level(0.5f, 48_000);
        source.Play();
        // 59 steps are 0.983 seconds of a clip that lasts one. The 0.02 after them carry it over
        // its end.
        for (var frame = 0; frame < 59; frame++)
            Speaker.Advance(1 / 60.0);
        Assert.True(source.IsPlaying);
        Speaker.Advance(0.02);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        // A single jump over 3600 rounds of the loop must not end it.
        Speaker.Advance(3600);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void A_sound_device_takes_the_sound_by_itself_once_it_is_rendered()
    {
        // The driver is chosen when the device opens, so the hint must come first.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        Assert.True(Speaker.Open());
        try
        {
            source.PlayOneShot(AudioClip.Find("button")!);
            // Nothing here moves the sound on, so it can only end if the device fetches it from
            // its own thread.
            Assert.True(SpinWait.SpinUntil(() => !source.IsPlaying, TimeSpan.FromSeconds(5)));
        }
        finally
        {
            // Device and hint belong to the whole process and would change the tests that follow.
            Speaker.Close();
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        }
    }

    static float[] Hear(int frames)
    {
        // A frame is a left and a right sample. Only the left ones, at even places, are given
        // back.
        var block = new float[frames * 2];
        Speaker.Mixer.Mix(block);
        return [.. block.Where((_, i) => i % 2 == 0)];
    }

    /// <summary>
    /// Neighbours may differ by 0.01 at most. A jump beyond that would be heard as a click.
    /// </summary>
    static void AssertSmooth(float[] samples) =>
        Assert.All(samples.Zip(samples.Skip(1)), pair => Assert.Equal(pair.First, pair.Second, 0.01f));

    static AudioClip Level(float level, int frames) => new([.. Enumerable.Repeat(level, frames * 2)]);

    /// <summary>
    /// The whole-number division i / 2 gives both samples of a frame the same value.
    /// </summary>
    static AudioClip Steps(int frames) => new([.. Enumerable.Range(0, frames * 2).Select(i => i / 2 / 1000f)]);
}
