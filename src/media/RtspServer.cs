/*
 * Serves live pictures over RTSP from a main loop on a thread of its own. Add registers a factory
 * under a path; when the factory has built a stream for a viewer, OnViewer wraps its source in a
 * Viewer and calls begin, whose writer pushes pictures into that source. When the stream is
 * unprepared, OnViewerGone ends the writing. Numbers from Callbacks tie the native signals to the
 * managed objects.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Gets the next picture of a video: BGRA pixels, row after row from the top.</summary>
public delegate void FrameWriter(ReadOnlySpan<byte> pixels);

/// <summary>Offers live videos under rtsp:// addresses to viewers on this machine.</summary>
public sealed unsafe class RtspServer : IDisposable
{
    const int Close = 0;

    readonly nint context = g_main_context_new(), loop, server = gst_rtsp_server_new();
    readonly ConcurrentBag<nint> videos = [];
    readonly Thread thread;
    bool isDisposed;

    /// <exception cref="NotSupportedException">What is missing here, see <see cref="GStreamer.MissingForRtspServing"/>.</exception>
    public RtspServer()
    {
        if (GStreamer.MissingForRtspServing is { } missing)
            throw new NotSupportedException(missing);
        gst_rtsp_server_set_address(server, "127.0.0.1");
        // Port "0" lets the system choose a free one, which Port then reads back.
        gst_rtsp_server_set_service(server, "0");
        if (gst_rtsp_server_attach(server, context) == 0)
            throw new InvalidOperationException("No port is free for RTSP");
        loop = g_main_loop_new(context, 0);
        thread = new Thread(() => g_main_loop_run(loop)) { Name = "rtsp", IsBackground = true };
        thread.Start();
    }

    public int Port => gst_rtsp_server_get_bound_port(server);

    /// <summary>Adds a video. Each of its viewers has pictures of his own, from the first on.</summary>
    /// <param name="begin">A viewer has come, who gets what is written here. It gives what ends the writing, for when he is gone.</param>
    public void Add(string name, int width, int height, int framesPerSecond, Func<FrameWriter, Action> begin)
    {
        // The number stands for begin in the native signal. It is kept in videos, so that Dispose
        // can take it out again.
        nint video = Callbacks.Add(begin), factory = gst_rtsp_media_factory_new(), mounts = gst_rtsp_server_get_mount_points(server);
        videos.Add(video);
        gst_rtsp_media_factory_set_launch(factory, $"( {FrameSource.DescribeLive(width, height, framesPerSecond)} ! rtph264pay name=pay0 pt=96 config-interval=-1 )");
        g_signal_connect_data(factory, "media-configure", (nint)(delegate* unmanaged<nint, nint, nint, void>)&OnViewer, video, 0, 0);
        // The mount points take over the factory, so only the mount points themselves are released
        // here.
        gst_rtsp_mount_points_add_factory(mounts, "/" + name, factory);
        g_object_unref(mounts);
    }

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        // The order matters: the clients are closed first, then the loop is stopped and its thread
        // joined, and only then are the objects released that the loop was using. It must not be
        // called from the loop's own thread, which would wait for itself.
        gst_rtsp_server_client_filter(server, &EndViewer, 0);
        g_main_loop_quit(loop);
        thread.Join();
        g_object_unref(server);
        g_main_loop_unref(loop);
        g_main_context_unref(context);
        foreach (var video in videos)
            Callbacks.Remove(video);
    }

    [UnmanagedCallersOnly]
    static int EndViewer(nint server, nint client, nint data) => Close;

    [UnmanagedCallersOnly]
    static void OnViewer(nint factory, nint media, nint id) => Callbacks.Run<Func<FrameWriter, Action>>(id, begin =>
    {
        var part = gst_rtsp_media_get_element(media);
        // The viewer keeps the reference to the source until End; the one to the surrounding
        // element is released at once.
        var viewer = new Viewer(gst_bin_get_by_name(part, "source"), begin);
        g_object_unref(part);
        g_signal_connect_data(media, "unprepared", (nint)(delegate* unmanaged<nint, nint, void>)&OnViewerGone, viewer.Id, 0, 0);
    });

    [UnmanagedCallersOnly]
    static void OnViewerGone(nint media, nint id) => Callbacks.Run<Viewer>(id, viewer => viewer.End());

    sealed class Viewer
    {
        /// <summary>
        /// Keeps Push from using the source while End releases it.
        /// </summary>
        readonly Lock gate = new();
        readonly nint source;
        readonly Action end;
        bool isGone;

        public Viewer(nint source, Func<FrameWriter, Action> begin)
        {
            this.source = source;
            Id = Callbacks.Add(this);
            end = begin(Push);
        }

        public nint Id { get; }

        public void End()
        {
            Callbacks.Remove(Id);
            // Called outside the lock, so that it can wait for a writer that is just inside Push.
            // Pictures written later are dropped, as isGone is then set.
            end();
            lock (gate)
            {
                isGone = true;
                gst_object_unref(source);
            }
        }

        void Push(ReadOnlySpan<byte> pixels)
        {
            // The source takes over the new buffer, so it is not released here.
            lock (gate)
                if (!isGone)
                    gst_app_src_push_buffer(source, FrameSource.NewBuffer(pixels));
        }
    }
}
