using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Practice.Machines;

/// <summary>
/// Writes the time of filming into the picture, so that a viewer can measure how old it is when it is shown.
/// Along the top edge lie 40 cells, each 18 x 36 pixels in the picture of 720: the bits of <see cref="Now"/>, lowest first, white for 1 and black for 0.
/// </summary>
static class Timecode
{
    const int Bits = 40, CellWidth = Lens.Width / Bits, CellHeight = 36;

    public static SKRectI Area => new(0, 0, Lens.Width, CellHeight);

    /// <summary>The steady clock of this computer in tenths of a millisecond; it has nothing to do with the time of day.</summary>
    public static long Now => (long)(Stopwatch.GetTimestamp() * (10_000.0 / Stopwatch.Frequency));

    public static void Write(Span<byte> picture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture);
        var now = Now;
        for (var row = 0; row < CellHeight; row++)
            for (var bit = 0; bit < Bits; bit++)
                pixels.Slice(row * Lens.Width + bit * CellWidth, CellWidth).Fill((now >> bit & 1) == 1 ? 0xFFFFFFFF : 0xFF000000);
    }
}
