using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Decodes a recording: H.264 in an MP4 file, at a steady rate. Pictures are numbered from 0 and wait until they are asked for.</summary>
public sealed class VideoFile : Pipeline
{
    const int Time = 3, Flush = 1, Accurate = 2, Failure = 0;
    const double Second = 1e9;

    readonly Lock gate = new();
    readonly nint sink;
    nint next;
    bool isClosed;

    VideoFile(string path)
        : base(GStreamer.MissingForFiles, "filesrc name=source ! qtdemux ! h264parse ! openh264dec ! videoconvert n-threads=2 ! video/x-raw,format=BGRA ! appsink name=sink sync=false max-buffers=8")
    {
        gst_util_set_object_arg(Find("source"), "location", path);
        sink = Find("sink");
        Start();
    }

    /// <summary>Pictures a second.</summary>
    public double FrameRate { get; private set; }

    public double Seconds { get; private set; }

    /// <summary>Every picture before this one has been decoded.</summary>
    public long Decoded { get; private set; }

    /// <summary>The picture handed out last; -1 when there is none since the last <see cref="Seek"/>.</summary>
    public long Current { get; private set; } = -1;

    /// <summary>No more pictures will come, unless after a <see cref="Seek"/>.</summary>
    public bool HasEnded
    {
        get
        {
            lock (gate)
                return !isClosed && next == 0 && gst_app_sink_is_eos(sink) != 0;
        }
    }

    /// <summary>Fails with a sentence when the file is none that can be played.</summary>
    public static Task<VideoFile> OpenAsync(string path) => Task.Run(() =>
    {
        var file = new VideoFile(path);
        try
        {
            file.Prepare();
            return file;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    });

    /// <summary>What broke the decoding since the last call, or null.</summary>
    public string? TakeFailure() => Take(ErrorMessage);

    /// <summary>Hands out the picture of this number, or the last one before it that has been decoded by now. False when there is none that was not handed out before.</summary>
    public bool TryRead(long number, FrameReader reader)
    {
        lock (gate)
        {
            nint found = 0;
            while (Peek() && Decoded - 1 <= number)
            {
                if (found != 0)
                    gst_mini_object_unref(found);
                (found, next, Current) = (next, 0, Decoded - 1);
            }
            if (found == 0)
                return false;
            try
            {
                Sample.Read(found, reader);
            }
            finally
            {
                gst_mini_object_unref(found);
            }
            return true;
        }
    }

    /// <summary>The next picture will be the one of this number. Takes some hundredths of a second: not for the frame loop.</summary>
    public void Seek(long number)
    {
        lock (gate)
        {
            if (isClosed)
                return;
            DropNext();
            // The middle of the picture: its edges are rounded.
            gst_element_seek_simple(pipeline, Time, Flush | Accurate, (long)((number + 0.5) / FrameRate * Second));
            (Decoded, Current) = (number, -1);
        }
    }

    private protected override void Close()
    {
        lock (gate)
        {
            isClosed = true;
            DropNext();
        }
        base.Close();
    }

    void Prepare()
    {
        if (gst_element_get_state(pipeline, 0, 0, (ulong)(5 * Second)) == Failure || !Peek(wait: 1))
            throw new InvalidOperationException(TakeFailure() ?? "The video holds no picture");
        gst_structure_get_fraction(gst_caps_get_structure(gst_sample_get_caps(next), 0), "framerate", out var pictures, out var seconds);
        if (pictures <= 0 || seconds <= 0)
            throw new InvalidOperationException("The video has no steady rate");
        FrameRate = (double)pictures / seconds;
        gst_element_query_duration(pipeline, Time, out var length);
        Seconds = length / Second;
        Decoded = 1;
    }

    /// <summary>Looks at the next picture, if it has been decoded.</summary>
    bool Peek(double wait = 0)
    {
        if (next != 0)
            return true;
        next = isClosed ? 0 : gst_app_sink_try_pull_sample(sink, (ulong)(wait * Second));
        if (next == 0)
            return false;
        // When a buffer is to be seen stands at 72.
        var at = gst_segment_to_stream_time(gst_sample_get_segment(next), Time, (ulong)Marshal.ReadInt64(gst_sample_get_buffer(next), 72));
        Decoded = (long)Math.Round(at / Second * FrameRate) + 1;
        return true;
    }

    void DropNext()
    {
        if (next != 0)
            gst_mini_object_unref(next);
        next = 0;
    }
}
