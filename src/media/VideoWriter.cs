using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Records pictures as H.264 into an MP4 file, which begins to play before it has been loaded whole.</summary>
public sealed class VideoWriter : Pipeline
{
    readonly int framesPerSecond, frameBytes;
    readonly nint source;
    long count;

    /// <param name="bitsPerSecond">On the average: a quiet picture needs less than a lively one.</param>
    public VideoWriter(string path, int width, int height, int framesPerSecond, int bitsPerSecond)
        : base(GStreamer.MissingForWriting, $"appsrc name=source format=time block=true max-buffers=4 {FrameSource.Format(width, height, framesPerSecond)} "
            + $"! videoconvert ! video/x-raw,format=I420 ! openh264enc complexity=high bitrate={bitsPerSecond} gop-size={2 * framesPerSecond} "
            + "! h264parse ! mp4mux faststart=true ! filesink name=file")
    {
        (this.framesPerSecond, frameBytes) = (framesPerSecond, width * height * 4);
        gst_util_set_object_arg(Find("file"), "location", path);
        source = Find("source");
        Start();
    }

    /// <summary>Adds a picture, as <see cref="FrameWriter"/> says. Waits while the encoder is busy.</summary>
    public void Write(ReadOnlySpan<byte> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, frameBytes);
        var buffer = FrameSource.NewBuffer(pixels);
        // When it is to be seen stands at 72, for how long at 88.
        Marshal.WriteInt64(buffer, 72, TimeOf(count));
        Marshal.WriteInt64(buffer, 88, TimeOf(count + 1) - TimeOf(count));
        count++;
        gst_app_src_push_buffer(source, buffer);
    }

    /// <summary>Completes the file. Fails when it could not be written.</summary>
    public void Finish()
    {
        gst_app_src_end_of_stream(source);
        var end = Take(EndMessage | ErrorMessage, TimeSpan.FromMinutes(1));
        if (end != Ended)
            throw new IOException("The video could not be written: " + (end ?? "the encoder hangs"));
    }

    long TimeOf(long number) => number * 1_000_000_000 / framesPerSecond;
}
