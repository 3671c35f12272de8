/*
 * Lends the pixels of a decoded sample to a reader and returns the size stated in the sample's
 * caps, leaving the caller's reference to the sample alone: VideoFile and VideoTrack release it
 * themselves afterwards.
 */
using static Media.Native;

namespace Media;

/// <summary>A decoded picture as GStreamer hands it out.</summary>
static unsafe class Sample
{
    const int ReadOnly = 1;

    /// <summary>Gives the picture's size.</summary>
    public static (int Width, int Height) Read(nint sample, FrameReader reader)
    {
        nint format = gst_caps_get_structure(gst_sample_get_caps(sample), 0), buffer = gst_sample_get_buffer(sample);
        gst_structure_get_int(format, "width", out var width);
        gst_structure_get_int(format, "height", out var height);
        if (gst_buffer_map(buffer, out var map, ReadOnly) == 0)
            throw new InvalidOperationException("A picture can't be read");
        try
        {
            // The span points into the mapped buffer, so a reader must copy what it wants to keep
            // before it returns.
            reader(new ReadOnlySpan<byte>(map.Data, (int)map.Size), width, height);
        }
        finally
        {
            gst_buffer_unmap(buffer, ref map);
        }
        return (width, height);
    }
}
