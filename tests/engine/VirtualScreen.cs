using System.Buffers.Binary;
using System.Diagnostics;
using System.IO.MemoryMappedFiles;
using SDL;

namespace Engine.Tests;

/// <summary>A screen that nobody sees, for what needs a real window.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("screen-").FullName, name;
    readonly int width;
    readonly Process server;
    readonly MemoryMappedFile picture;
    readonly MemoryMappedViewAccessor pixels;
    readonly long firstPixel;

    public VirtualScreen(int width = 800, int height = 1200)
    {
        this.width = width;
        server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", folder])
        { RedirectStandardOutput = true, RedirectStandardError = true })!;
        name = ":" + server.StandardOutput.ReadLine();
        SDL3.SDL_setenv_unsafe("DISPLAY", name, 1);
        picture = MemoryMappedFile.CreateFromFile(Directory.GetFiles(folder).Single());
        pixels = picture.CreateViewAccessor();
        // After the header comes a table of colours, twelve bytes each.
        firstPixel = Header(0) + 12 * Header(19);
    }

    /// <summary>The colours of a part of the screen as they are now, row after row.</summary>
    public uint[] Look(int left, int top, int right, int bottom)
    {
        var seen = new uint[(right - left) * (bottom - top)];
        for (var y = top; y < bottom; y++)
            pixels.ReadArray(firstPixel + 4L * (y * width + left), seen, (y - top) * (right - left), right - left);
        return seen;
    }

    /// <summary>Gives the window a size, then moves the mouse and its button as xdotool is told.</summary>
    public void Use(string title, int width, int height, string moves)
    {
        using var hand = Process.Start(new ProcessStartInfo("xdotool",
            ["search", "--sync", "--onlyvisible", "--name", title, "windowsize", "%1", $"{width}", $"{height}", "sleep", "0.3", .. moves.Split(' ')])
        { Environment = { ["DISPLAY"] = name } })!;
        hand.WaitForExit(30_000);
    }

    public void Dispose()
    {
        pixels.Dispose();
        picture.Dispose();
        server.Kill();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    long Header(int field) => BinaryPrimitives.ReverseEndianness(pixels.ReadUInt32(4 * field));
}
