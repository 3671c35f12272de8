/*
 * Creates the shared libVLC instance and hands it out through TryGetInstance. The library is
 * checked before Instance is touched, because Create calls straight into it. The result is cached
 * even when it is 0, so a failed creation is not tried again.
 */
using System.Runtime.InteropServices;

namespace Game.Video;

/// <summary>The process's one libVLC instance, made when it is first needed and kept.</summary>
static unsafe class LibVlcRuntime
{
    static readonly string[] InstanceOptions = ["--no-audio", "--no-video-title-show", "--no-osd"];
    static readonly Lazy<nint> Instance = new(Create);

    public static bool TryGetInstance(out nint instance, out string? error)
    {
        instance = LibVlcNative.IsAvailable ? Instance.Value : 0;
        // A missing library and a failed creation give the same reason.
        error = instance == 0 ? LibVlcNative.UnavailableReason : null;
        return instance != 0;
    }

    static nint Create()
    {
        var arguments = stackalloc nint[InstanceOptions.Length];
        for (var i = 0; i < InstanceOptions.Length; i++)
            arguments[i] = Marshal.StringToCoTaskMemUTF8(InstanceOptions[i]);
        var instance = LibVlcNative.libvlc_new(InstanceOptions.Length, arguments);
        // Freed only after libvlc_new has returned, since it reads the strings through these
        // pointers.
        for (var i = 0; i < InstanceOptions.Length; i++)
            Marshal.FreeCoTaskMem(arguments[i]);
        if (instance != 0)
            LibVlcLog.Attach(instance);
        return instance;
    }
}
