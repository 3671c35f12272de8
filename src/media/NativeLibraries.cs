/*
 * Turns the bare library names in Native into loaded handles by trying each system's file names in
 * turn. Load installs Find as the runtime's resolver and then checks the needed libraries, while
 * Has asks for a single one.
 */
using System.Runtime.InteropServices;

namespace Media;

/// <summary>Finds GStreamer's libraries under the names they have on each system.</summary>
static class NativeLibraries
{
    /// <summary>
    /// The RTSP server library is left out because only serving needs it; GStreamer asks for it
    /// through Has.
    /// </summary>
    static readonly string[] Needed = [Native.Base, Native.Objects, Native.Core, Native.App, Native.SdpText, Native.WebRtc, Native.Ice];

    /// <summary>Makes the libraries known to the runtime; gives the name of the first one that is missing, or null.</summary>
    public static string? Load()
    {
        // An assembly accepts one resolver and a second call throws; GStreamer's Lazy makes sure
        // Load runs once.
        NativeLibrary.SetDllImportResolver(typeof(Native).Assembly, (name, _, _) => Find(name));
        return Needed.FirstOrDefault(name => Find(name) == 0);
    }

    public static bool Has(string name) => Find(name) != 0;

    static nint Find(string name)
    {
        // The number is part of the file name: libnice.so.10, but libglib-2.0.so.0.
        var version = name == Native.Ice ? 10 : 0;
        foreach (var file in Files(name, version))
            if (NativeLibrary.TryLoad(file, out var handle))
                return handle;
        return 0;
    }

    static IEnumerable<string> Files(string name, int version)
    {
        if (OperatingSystem.IsWindows())
        {
            foreach (var variable in new[] { "GSTREAMER_1_0_ROOT_MSVC_X86_64", "GSTREAMER_1_0_ROOT_MINGW_X86_64" })
                if (Environment.GetEnvironmentVariable(variable) is { } folder)
                    foreach (var prefix in new[] { "", "lib" })
                        yield return Path.Combine(folder, "bin", $"{prefix}{name}-{version}.dll");
            yield return $"{name}-{version}.dll";
        }
        else if (OperatingSystem.IsMacOS())
        {
            foreach (var folder in new[] { "/Library/Frameworks/GStreamer.framework/Versions/1.0/lib", "/opt/homebrew/lib", "/usr/local/lib" })
                yield return $"{folder}/lib{name}.{version}.dylib";
        }
        else
        {
            yield return $"lib{name}.so.{version}";
        }
    }
}
