/*
 * Pushes moving pictures at a steady rate from a thread of its own, with the time of drawing
 * written as black and white cells along the top edge. Age reads those cells back from a received
 * picture and compares them with the present time, so both ends must share one machine's clock.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Media.Tests;

/// <summary>Feeds a peer with pictures whose top edge tells when each was drawn.</summary>
sealed class Camera : IAsyncDisposable
{
    public const int Width = 720, Height = 1280, FramesPerSecond = 30;
    /// <summary>
    /// 40 cells of 18 pixels fill the width of 720 exactly.
    /// </summary>
    const int Bits = 40, Cell = 18;

    readonly CancellationTokenSource stop = new();
    readonly Task feeding;

    public Camera(SendingPeer peer) : this(peer.Push)
    {
    }

    public Camera(FrameWriter viewer) => feeding = Task.Factory.StartNew(() => Feed(viewer), TaskCreationOptions.LongRunning);

    /// <summary>How long ago the picture was drawn, in milliseconds.</summary>
    public static double Age(ReadOnlySpan<byte> pixels, int width)
    {
        // Samples each cell in its middle, away from edges that lossy coding blurs: bit 3 is read
        // at x 63, y 18, from the second byte of the pixel.
        long drawn = 0;
        for (var bit = 0; bit < Bits; bit++)
            if (pixels[(Cell * width + bit * Cell + Cell / 2) * 4 + 1] > 128)
                drawn |= 1L << bit;
        return (Now() - drawn) / 10.0;
    }

    public async ValueTask DisposeAsync()
    {
        stop.Cancel();
        await feeding;
    }

    void Feed(FrameWriter viewer)
    {
        var picture = new byte[Width * Height * 4];
        var start = Stopwatch.GetTimestamp();
        for (var frame = 0; !stop.IsCancellationRequested; frame++)
        {
            // Counted from the start, so delays do not add up: frame 45 is due after 1.5 seconds,
            // however late frame 44 was.
            var wait = TimeSpan.FromSeconds(frame / (double)FramesPerSecond) - Stopwatch.GetElapsedTime(start);
            if (wait > TimeSpan.Zero)
                Thread.Sleep(wait);
            Draw(picture, frame);
            viewer(picture);
        }
    }

    static void Draw(byte[] picture, int frame)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.AsSpan());
        for (var y = 0; y < Height; y++)
            pixels.Slice(y * Width, Width).Fill(0xFF000000u | (uint)((y + frame * 4) % 256) << 8 | (uint)(y * 255 / Height));
        var now = Now();
        for (var y = 0; y < 2 * Cell; y++)
            for (var bit = 0; bit < Bits; bit++)
                pixels.Slice(y * Width + bit * Cell, Cell).Fill((now >> bit & 1) != 0 ? 0xFFFFFFFFu : 0xFF000000u);
    }

    /// <summary>
    /// Counts tenths of a millisecond, hence the division by 10 in Age.
    /// </summary>
    static long Now() => Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 10000);
}
