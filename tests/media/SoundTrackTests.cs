/*
 * Writes one recording with a tone and one without sound, and checks what SoundTrack reads back
 * from each.
 */
using Xunit;

namespace Media.Tests;

public class SoundTrackTests
{
    [Fact]
    public async Task The_sound_of_a_recording_is_read_whole_and_a_silent_one_has_none()
    {
        Assert.SkipWhen(GStreamer.MissingForWriting is not null || !GStreamer.Has("voaacenc") || !GStreamer.Has("faad"), "GStreamer can't write sound here");
        string loud = Path.GetTempFileName(), silent = Path.GetTempFileName();
        await using (var tone = new Tone(loud))
            tone.Write();
        using (var film = new VideoWriter(silent, 160, 120, 10, 500_000))
        {
            for (var i = 0; i < 5; i++)
                film.Write(new byte[160 * 120 * 4]);
            film.Finish();
        }

        var samples = await SoundTrack.ReadAsync(loud);
        // The tone has 43 × 1024 = 44,032 samples. Two values count as one moment here, so a track
        // left at 44,100 a second would fall below the range.
        Assert.InRange(samples!.Length / 2, 45_000, 50_000);
        Assert.InRange(samples.Max(), 0.3f, 0.7f);
        Assert.Null(await SoundTrack.ReadAsync(silent));
        File.Delete(loud);
        File.Delete(silent);
    }

    /// <summary>A second of a tone.</summary>
    sealed class Tone(string path)
        : Pipeline(null, $"audiotestsrc num-buffers=43 samplesperbuffer=1024 volume=0.5 ! audio/x-raw,rate=44100,channels=1 ! voaacenc ! mp4mux ! filesink location={path}")
    {
        public void Write()
        {
            Start();
            // An error ends the wait too, and fails at once instead of after 5 s. The end must be
            // awaited, since mp4mux completes the file only then.
            Assert.Equal(Ended, Take(EndMessage | ErrorMessage, TimeSpan.FromSeconds(5)));
        }
    }
}
