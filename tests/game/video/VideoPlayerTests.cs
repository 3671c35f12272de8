using System.Runtime.InteropServices;
using Game.Tests.Framework;
using Game.Tests.Platform;
using Media;
using Xunit;

namespace Game.Tests.Video;

/// <summary>Plays a recording of three seconds whose pictures carry their own numbers.</summary>
public sealed class VideoPlayerTests : IDisposable
{
    const int Size = 128, Cell = 16, Pictures = 90;

    static readonly Lazy<byte[]> recording = new(Record);

    readonly RecordingLog log = new();
    readonly string path = Path.GetTempFileName();
    readonly List<string> events = [];
    readonly VideoPlayer player;

    public VideoPlayerTests()
    {
        Assert.SkipWhen(GStreamer.MissingForWriting is not null, GStreamer.MissingForWriting ?? "");
        var screen = new SceneObject("Screen");
        player = screen.Add<VideoPlayer>();
        Scene.Active.Add(screen);
        player.Prepared += () => events.Add("prepared");
        player.Ended += () => events.Add("ended");
        player.Failed += reason => events.Add("failed");
    }

    public void Dispose()
    {
        Loop.Reset();
        log.Dispose();
        File.Delete(path);
    }

    [Fact]
    public void Every_time_has_its_picture_and_the_end_is_told_once()
    {
        Open(recording.Value);
        Assert.Equal((0, 0, 3), (Number(), player.Time, Math.Round(player.Length, 2)));
        foreach (var time in new[] { 2.5f, 0.1f, 1.01f, 2.9f, 4.1f - 3, 0 })
        {
            player.Time = time;
            Until(() => Number() == (int)(time * 30 + 0.01f));
            Assert.Equal(time, player.Time);
        }

        player.Play();
        for (var last = 0; player.Time < 2; last = Number())
        {
            Step();
            Assert.True(Number() >= last);
            // Never further than the picture that is seen.
            Assert.InRange(player.Time * 30 - Number(), -0.02, 1.02);
        }
        player.Pause();
        var paused = player.Time;
        Step();
        Assert.Equal(paused, player.Time);

        player.Play();
        Until(() => !player.IsPlaying);
        Assert.Equal(["prepared", "ended"], events);
        Assert.Equal((Pictures - 1, 3), (Number(), Math.Round(player.Time, 2)));

        player.Time = 1;
        Until(() => Number() == 30);
    }

    [Fact]
    public void Going_on_from_where_it_stands_takes_no_time()
    {
        Open(recording.Value);
        player.Time = 1;
        Until(() => Number() == 30);
        Step();
        player.Time = 1;
        player.Play();
        Step();
        Step();
        Assert.True(player.Time > 1);
    }

    [Theory]
    [InlineData(0.6, "prepared ended")]
    [InlineData(0.001, "failed")]
    [InlineData(0, "failed")]
    public void What_is_broken_ends_or_fails(double share, string expected)
    {
        Open(recording.Value[..(int)(recording.Value.Length * share)]);
        player.Play();
        Until(() => events is [.., "ended" or "failed"]);
        Assert.Equal(expected, string.Join(' ', events));
    }

    void Open(byte[] file)
    {
        File.WriteAllBytes(path, file);
        player.Open(path);
        Until(() => events.Count > 0);
    }

    static void Step()
    {
        Loop.Step(1 / 15f);
        Thread.Sleep(2);
    }

    static void Until(Func<bool> condition) => PracticePhone.Until(condition);

    int Number()
    {
        var pixels = player.Texture!.ReadPixels();
        return Enumerable.Range(0, Size / Cell).Sum(bit => pixels[Cell / 2 * Size + bit * Cell + Cell / 2].R > 128 ? 1 << bit : 0);
    }

    static byte[] Record()
    {
        var file = Path.GetTempFileName();
        using (var writer = new VideoWriter(file, Size, Size, 30, 1_000_000))
        {
            var picture = new byte[Size * Size * 4];
            var pixels = MemoryMarshal.Cast<byte, uint>(picture.AsSpan());
            for (var number = 0; number < Pictures; number++)
            {
                for (var i = 0; i < pixels.Length; i++)
                    pixels[i] = (number >> i % Size / Cell & 1) == 1 ? 0xFFFFFFFF : 0xFF000000;
                writer.Write(picture);
            }
            writer.Finish();
        }
        var bytes = File.ReadAllBytes(file);
        File.Delete(file);
        return bytes;
    }
}
