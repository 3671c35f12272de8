/*
 * Binds the libVLC functions that play a stream into the caller's memory, and looks for the
 * library itself, so that its absence can be asked about beforehand. Reading IsAvailable runs Find
 * once, and Find registers a resolver that hands the handle it found to the imports below.
 * IsAvailable therefore has to be read before the first import is called, as LibVlcRuntime does;
 * until then the runtime would search for the library by its own rules.
 */
using System.Runtime.InteropServices;

namespace Game.Video;

/// <summary>The few functions of libVLC 3 that are in use. The library is looked for at run time and may be absent.</summary>
static unsafe partial class LibVlcNative
{
    public const string Lib = "libvlc";
    public const int MediaPlayerEndReached = 265, MediaPlayerEncounteredError = 266;
    public const string UnavailableReason = "libvlc is not available on this platform";

    /// <summary>
    /// Lazy runs Find once even when threads race for it. That matters because SetDllImportResolver
    /// throws when an assembly gets a second resolver.
    /// </summary>
    static readonly Lazy<nint> Library = new(Find);

    public static bool IsAvailable => Library.Value != 0;

    /// <summary>
    /// libVLC keeps the message per thread, so read it on the thread of the failed call and before
    /// another call. A null pointer and an empty text both end in the fallback.
    /// </summary>
    public static string LastError => Marshal.PtrToStringUTF8(libvlc_errmsg()) is { Length: > 0 } text ? text : "unknown libvlc error";

    [LibraryImport(Lib)] public static partial nint libvlc_new(int count, nint* arguments);
    [LibraryImport(Lib)] public static partial void libvlc_log_set(nint instance, delegate* unmanaged<nint, int, nint, nint, nint, void> callback, nint data);
    [LibraryImport(Lib)] public static partial void libvlc_log_get_context(nint context, out nint module, out nint file, out uint line);
    [LibraryImport(Lib)] private static partial nint libvlc_errmsg();
    [LibraryImport(Lib, StringMarshalling = StringMarshalling.Utf8)] public static partial nint libvlc_media_new_location(nint instance, string url);
    [LibraryImport(Lib, StringMarshalling = StringMarshalling.Utf8)] public static partial void libvlc_media_add_option(nint media, string option);
    [LibraryImport(Lib)] public static partial void libvlc_media_release(nint media);
    [LibraryImport(Lib)] public static partial nint libvlc_media_player_new_from_media(nint media);
    [LibraryImport(Lib)] public static partial nint libvlc_media_player_event_manager(nint player);
    [LibraryImport(Lib)] public static partial int libvlc_media_player_play(nint player);
    [LibraryImport(Lib)] public static partial void libvlc_media_player_stop(nint player);
    [LibraryImport(Lib)] public static partial void libvlc_media_player_release(nint player);
    [LibraryImport(Lib)] public static partial int libvlc_event_attach(nint manager, int type, delegate* unmanaged<nint, nint, void> callback, nint data);
    [LibraryImport(Lib)] public static partial void libvlc_event_detach(nint manager, int type, delegate* unmanaged<nint, nint, void> callback, nint data);

    [LibraryImport(Lib)]
    public static partial void libvlc_video_set_format_callbacks(nint player, delegate* unmanaged<nint*, byte*, uint*, uint*, uint*, uint*, uint> format, delegate* unmanaged<nint, void> cleanUp);

    [LibraryImport(Lib)]
    public static partial void libvlc_video_set_callbacks(
        nint player, delegate* unmanaged<nint, nint*, nint> take, delegate* unmanaged<nint, nint, nint*, void> give, delegate* unmanaged<nint, nint, void> display, nint opaque);

    static nint Find()
    {
        // The lambda runs only when an import is first called, after Find has returned, so
        // Library.Value does not re-enter Find. For any other library name, 0 sends the runtime to
        // its usual search.
        NativeLibrary.SetDllImportResolver(typeof(LibVlcNative).Assembly, (name, _, _) => name == Lib ? Library.Value : 0);
        string[] files = OperatingSystem.IsWindows() ? [Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ProgramFiles), "VideoLAN", "VLC", "libvlc.dll"), "libvlc.dll"]
            : OperatingSystem.IsMacOS() ? ["/Applications/VLC.app/Contents/MacOS/lib/libvlc.dylib", "libvlc.dylib"]
            : ["libvlc.so.5"];
        // The first file that loads wins, so VLC in its usual install folder comes before a copy
        // on the search path. The handle is never freed, as the imports need it.
        foreach (var file in files)
            if (NativeLibrary.TryLoad(file, out var library))
                return library;
        return 0;
    }
}
