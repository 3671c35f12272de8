/*
 * Runs one native player and carries its pictures and its failures from libVLC's threads to the
 * main loop. TryStart builds the player, the constructor registers the static callbacks, and each
 * callback finds its object again through a GCHandle passed as the opaque pointer. Pictures go
 * through OnFormat, OnTake and OnDisplay into Frames, where TryReadFrame fetches them; end and
 * error events go through the queue to OnFailed. Stop ends all this once, and Release frees things
 * in an order that the callbacks depend on.
 */
using System.Runtime.InteropServices;
using Media;
using static Game.Video.LibVlcNative;

namespace Game.Video;

/// <summary>One libVLC player whose pictures land in buffers of ours.</summary>
sealed unsafe class LibVlcPlayer : IRtspPlayer
{
    const int BytesPerPixel = 4;

    static ReadOnlySpan<byte> ChromaBgra => "BGRA"u8;
    static readonly int[] WatchedEvents = [MediaPlayerEndReached, MediaPlayerEncounteredError];

    readonly nint player, events;
    readonly MainThreadQueue queue;
    /// <summary>
    /// Taken before playback starts, so that only later invalidations count for this player.
    /// </summary>
    readonly int invalidationsAtStart = LibVlcLog.HardwareDecoderInvalidations;
    /// <summary>
    /// A normal handle: it keeps this object alive while libVLC holds the pointer, even if managed
    /// code has dropped the player. Release must free it, or the object stays in memory.
    /// </summary>
    GCHandle self;
    /// <summary>
    /// 0 while running, 1 once stopped. It is an int for Interlocked, and it is read from libVLC's
    /// threads too.
    /// </summary>
    int stopped;

    LibVlcPlayer(nint player, MainThreadQueue queue)
    {
        (this.player, this.queue) = (player, queue);
        self = GCHandle.Alloc(this);
        var opaque = GCHandle.ToIntPtr(self);
        events = libvlc_media_player_event_manager(player);
        // Callbacks must be in place before play is called, since libVLC sets up its video output
        // from them.
        libvlc_video_set_format_callbacks(player, &OnFormat, &OnCleanUp);
        libvlc_video_set_callbacks(player, &OnTake, &OnGive, &OnDisplay, opaque);
        foreach (var type in WatchedEvents)
            libvlc_event_attach(events, type, &OnEvent, opaque);
    }

    public event Action<string>? OnFailed;

    /// <summary>
    /// The count is shared by the players of the process: with 3 at the start and 4 now, this is
    /// true whichever player's decoder was lost.
    /// </summary>
    public bool IsHardwareDecoderLost => LibVlcLog.HardwareDecoderInvalidations != invalidationsAtStart;

    RtspFrameBuffers Frames { get; } = new();

    public static LibVlcPlayer? TryStart(nint instance, string url, IReadOnlyList<string> options, MainThreadQueue queue, out string? error)
    {
        error = null;
        var media = libvlc_media_new_location(instance, url);
        if (media == 0)
        {
            error = "media_new_location failed: " + LastError;
            return null;
        }
        foreach (var option in options)
            libvlc_media_add_option(media, option);
        var native = libvlc_media_player_new_from_media(media);
        // The player holds its own reference to the media, so ours is given up here, whether or
        // not the player could be made.
        libvlc_media_release(media);
        if (native == 0)
        {
            error = "media_player_new failed: " + LastError;
            return null;
        }
        var player = new LibVlcPlayer(native, queue);
        if (libvlc_media_player_play(native) == 0)
            return player;
        // The error is read before Stop, whose own libVLC calls could replace it. From here on the
        // wrapper owns the native player, so Stop is what releases it.
        error = "media_player_play failed: " + LastError;
        player.Stop(blocking: false);
        return null;
    }

    public bool TryReadFrame(FrameReader reader) => Frames.TryRead(reader);

    public void Stop(bool blocking)
    {
        // The exchange lets one caller through; a second Release would free the native player and
        // the handle twice.
        if (Interlocked.Exchange(ref stopped, 1) != 0)
            return;
        OnFailed = null;
        if (blocking)
            Release();
        else
            Task.Run(Release);
    }

    /// <summary>Waits for libVLC's threads, so that no callback is under way when the buffers go.</summary>
    void Release()
    {
        try
        {
            // Detaching needs the same type, callback and pointer as attaching. The order below
            // matters: stop waits for the callbacks to end, and only then may the buffers go, and
            // last the handle through which the callbacks find this object.
            var opaque = GCHandle.ToIntPtr(self);
            foreach (var type in WatchedEvents)
                libvlc_event_detach(events, type, &OnEvent, opaque);
            libvlc_media_player_stop(player);
            libvlc_media_player_release(player);
            Frames.Free();
            self.Free();
        }
        catch (Exception e)
        {
            // Caught here because nobody awaits the task that Stop starts.
            Debug.LogException(e);
        }
    }

    static LibVlcPlayer? From(nint opaque) => opaque == 0 ? null : GCHandle.FromIntPtr(opaque).Target as LibVlcPlayer;

    [UnmanagedCallersOnly]
    static uint OnFormat(nint* opaque, byte* chroma, uint* width, uint* height, uint* pitches, uint* lines)
    {
        // Here opaque points to the pointer that was registered, hence the dereference. Returning
        // 0 refuses the format, so a size that Allocate rejects yields no pictures.
        if (From(*opaque) is not { } player || !player.Frames.Allocate(*width, *height))
            return 0;
        // Asks libVLC to convert to four bytes a pixel without padding, the layout that Frames
        // allocates: a 1920x1080 picture has a pitch of 7680 bytes and 1080 lines.
        ChromaBgra.CopyTo(new Span<byte>(chroma, ChromaBgra.Length));
        *pitches = *width * BytesPerPixel;
        *lines = *height;
        return 1;
    }

    [UnmanagedCallersOnly]
    static void OnCleanUp(nint opaque) => From(opaque)?.Frames.Free();

    /// <summary>Gives libVLC a buffer to write; its answer names the picture, 0 is none.</summary>
    [UnmanagedCallersOnly]
    static nint OnTake(nint opaque, nint* planes)
    {
        if (From(opaque) is not { } player)
            return 0;
        var index = player.Frames.LockForWrite(out var buffer);
        *planes = buffer;
        // Shifted by one so that buffer 0 is not mistaken for no picture: buffer 0 becomes 1,
        // buffer 1 becomes 2, and OnDisplay subtracts the one again.
        return index + 1;
    }

    [UnmanagedCallersOnly]
    static void OnGive(nint opaque, nint picture, nint* planes)
    {
    }

    [UnmanagedCallersOnly]
    static void OnDisplay(nint opaque, nint picture)
    {
        if (picture != 0)
            From(opaque)?.Frames.Publish((int)picture - 1);
    }

    [UnmanagedCallersOnly]
    static void OnEvent(nint libVlcEvent, nint opaque)
    {
        if (From(opaque) is not { } player || Volatile.Read(ref player.stopped) != 0)
            return;
        // The event structure begins with its type as a 32-bit integer. It is read now, because
        // the structure is valid only during the callback.
        var reason = Marshal.ReadInt32(libVlcEvent) == MediaPlayerEndReached ? "stream ended" : "player error";
        player.queue.Enqueue(() =>
        {
            // Checked again because Stop may have run between the enqueueing and the draining of
            // the queue.
            if (player.stopped == 0)
                player.OnFailed?.Invoke(reason);
        });
    }
}
