using System.Runtime.InteropServices;
using Game.Tests.Framework;
using Xunit;

namespace Game.Tests.Video;

public sealed class RtspTests : IDisposable
{
    readonly RecordingLog log = new();

    public void Dispose()
    {
        Loop.Reset();
        log.Dispose();
    }

    [Fact]
    public void A_player_is_replaced_when_its_pictures_stay_away()
    {
        var players = new FakeRtspPlayers();
        using var connection = new RtspStreamConnection("rtsp://user:password@media/m1", StreamSettings.Default, players);
        var events = new List<string>();
        connection.OnRestarting += () => events.Add("restarting");
        connection.OnReady += () => events.Add("ready");
        connection.OnVideoFrame += texture => events.Add($"{texture.Width}x{texture.Height}");
        connection.OnStats += sample => Assert.Equal((StreamMode.Rtsp, false), (sample.Transport, sample.HasBytes));

        connection.Restart();
        Run(24.9);
        Assert.Equal(1, players.Starts);
        Run(2.2);
        AssertLogged("no frame in time - retrying in 2000ms (attempt 1/5)", "E main: what the library said");
        Assert.Equal(2, players.Starts);

        Show();
        players.Size = (8, 2);
        Show();
        connection.Restart();
        Show();
        Assert.Equal(["restarting", "restarting", "ready", "4x2", "8x2", "ready", "8x2"], events);
        Assert.Equal(2, players.Starts);

        Run(5.2);
        AssertLogged("stream stalled for 5s - retrying in 2000ms (attempt 1/5)");
        Run(2.1);
        players.IsHardwareDecoderLost = true;
        Run(0.1);
        AssertLogged("VideoToolbox session invalidated before the first frame - retrying in 4000ms (attempt 2/5)");
        Assert.DoesNotContain(log.Lines, line => line.Message.Contains("password"));

        void Show()
        {
            players.ReceiveFrame();
            Run(0.1);
        }

        void Run(double seconds)
        {
            for (double passed = 0; passed < seconds; passed += 0.05)
            {
                Loop.Step(0.05f);
                connection.Update();
            }
        }
    }

    [Fact]
    public void Options_follow_the_settings_and_the_last_codec_wins()
    {
        Assert.Equal(
            [":network-caching=200", ":clock-jitter=0", ":clock-synchro=0", ":rtsp-frame-buffer-size=1000000", ":codec=avcodec", ":avcodec-hw=none", ":rtsp-tcp"],
            RtspMediaOptions.Build(StreamSettings.Default));
        var changed = RtspMediaOptions.Build(new StreamSettings { RtspHardwareDecoding = true, RtspOverTcp = false, RtspDropLateFrames = false, RtspExtraOptions = " :codec=other  :more " });
        Assert.Equal([":codec=videotoolbox,avcodec", ":no-drop-late-frames", ":no-skip-frames", ":codec=other", ":more"], changed.Skip(4));
        Assert.Equal("libvlc codec=other", RtspMediaOptions.DescribeDecoder(changed));
    }

    [Fact]
    public void Pictures_cross_threads_whole_and_impossible_sizes_get_no_memory()
    {
        var frames = new RtspFrameBuffers();
        Assert.False(frames.Allocate(65536, 65536) || frames.Allocate(8193, 1) || frames.Allocate(0, 720));
        Assert.True(frames.Allocate(2, 1));
        Assert.Equal(0, frames.LockForWrite(out var first));
        Marshal.WriteByte(first, 42);
        frames.Publish(0);
        Assert.Equal(1, frames.LockForWrite(out _));
        var seen = 0;
        Assert.True(frames.TryRead((pixels, width, height) => seen = pixels[0] + pixels.Length + width + height));
        Assert.Equal(42 + 8 + 2 + 1, seen);
        Assert.False(frames.TryRead((_, _, _) => seen = 0));
        frames.Free();
        frames.Publish(0);
        Assert.False(frames.TryRead((_, _, _) => seen = 0));
    }

    [Theory]
    [InlineData("%d of %5.2s%%", "-1 of ab%")]
    [InlineData("%lld %x %c", "-1 0x0 c")]
    [InlineData("%.*s|%h%", "|%")]
    [InlineData("%d %k %d", "-1 %k %d")]
    public unsafe void Messages_of_libVLC_are_filled_in_as_printf_does(string format, string expected)
    {
        var text = Marshal.StringToCoTaskMemUTF8("abcdef");
        var arguments = stackalloc nint[] { -1, format.Contains('x') ? 0 : text, 'c' };
        if (format.StartsWith("%.*"))
            (arguments[0], arguments[1]) = (0, text);
        Assert.Equal(expected, LibVlcLog.Format(format, arguments));
        Marshal.FreeCoTaskMem(text);
    }

    [Fact]
    public void What_libVLC_says_is_kept_without_passwords()
    {
        LibVlcLog.DrainRecent();
        LibVlcLog.Add(4, "live555", "can't open 'rtsp://user:password@media/m1?key=password', giving up");
        Assert.Equal("E live555: can't open 'rtsp://media/m1?...', giving up", LibVlcLog.DrainRecent());
    }

    void AssertLogged(params string[] texts) => Assert.All(texts, text => Assert.Contains(log.Lines, line => line.Message.Contains(text)));
}
