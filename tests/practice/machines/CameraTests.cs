/*
 * Films a seeded claw simulation and compares the camera's pictures byte by byte. One test sets a
 * camera that has filmed all along against a new one that films the same moment; the other reads
 * the time back out of the pixels and then checks that it leaves nothing behind. Both measure the
 * difference with FarOff.
 */
using Practice.Machines;
using Xunit;

namespace Practice.Tests.Machines;

[Collection(nameof(BusyTests))]
public class CameraTests
{
    static readonly Scenery Scenery = new();

    [Fact]
    public void Drawing_only_what_moved_gives_the_same_picture_as_drawing_everything()
    {
        using var machine = new ClawSimulation(1);
        using var running = new Camera(Scenery);
        machine.StartGrab();
        machine.Press(Direction.Right);
        for (var picture = 0; picture < 240; picture++)
        {
            if (picture == 15)
                machine.Catch();
            machine.Advance(TimeSpan.FromSeconds(1) / 30, _ => { });
            running.Film(machine);
            if (picture % 40 != 39)
                continue;

            // Happens at pictures 39, 79, 119, 159, 199 and 239. A new camera has no earlier
            // picture to build on, so its first one is drawn in full.
            using var fresh = new Camera(Scenery);
            fresh.Film(machine);
            Assert.InRange(FarOff(running.Picture, fresh.Picture), 0, 300);
        }
    }

    [Fact]
    public void The_time_stands_along_the_top_edge_and_goes_without_a_trace()
    {
        using var machine = new ClawSimulation(1);
        using Camera camera = new(Scenery), plain = new(Scenery);
        var before = Timecode.Now;
        camera.Film(machine, hasTimecode: true);
        long read = 0;
        // Bit n is read in row 18 at column n * 18 + 9, the middle of its cell, lowest bit on the
        // left; bit 39 lies at column 711 of 720.
        for (var bit = 0; bit < 40; bit++)
            if (camera.Picture[(18 * 720 + bit * 18 + 9) * 4] > 128)
                read |= 1L << bit;
        Assert.InRange(read, before, Timecode.Now);

        camera.Film(machine);
        plain.Film(machine);
        Assert.Equal(0, FarOff(camera.Picture, plain.Picture));
    }

    /// <summary>How many colour values differ by more than an eye would notice.</summary>
    static int FarOff(ReadOnlySpan<byte> one, ReadOnlySpan<byte> other)
    {
        var count = 0;
        for (var i = 0; i < one.Length; i++)
            if (Math.Abs(one[i] - other[i]) > 24)
                count++;
        return count;
    }
}
