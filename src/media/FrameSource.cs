using static Media.Native;

namespace Media;

/// <summary>The beginning of a pipeline that turns pictures into H.264. They are BGRA pixels, row after row from the top.</summary>
static class FrameSource
{
    /// <summary>What a live viewer gets: nothing waits, a picture that is not yet encoded makes way for the next.</summary>
    public static string DescribeLive(int width, int height, int framesPerSecond) =>
        $"appsrc name=source is-live=true format=time do-timestamp=true max-buffers=2 leaky-type=downstream {Format(width, height, framesPerSecond)} "
        + "! videoconvert n-threads=2 ! video/x-raw,format=I420 "
        + $"! openh264enc complexity=low bitrate=2500000 gop-size={2 * framesPerSecond} rate-control=bitrate multi-thread=4 ! video/x-h264,profile=constrained-baseline";

    public static string Format(int width, int height, int framesPerSecond) => $"caps=video/x-raw,format=BGRA,width={width},height={height},framerate={framesPerSecond}/1";

    /// <summary>A buffer with this picture, to be pushed into the source.</summary>
    public static unsafe nint NewBuffer(ReadOnlySpan<byte> pixels)
    {
        var buffer = gst_buffer_new_allocate(0, (nuint)pixels.Length, 0);
        fixed (byte* first = pixels)
            gst_buffer_fill(buffer, 0, first, (nuint)pixels.Length);
        return buffer;
    }
}
