using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Decodes the sound of a recording: AAC in an MP4 file.</summary>
public sealed class SoundTrack : Pipeline
{
    const string Decoder = "faad";

    readonly nint sink;

    SoundTrack(string path)
        : base(null, $"filesrc name=source ! qtdemux ! audio/mpeg ! {Decoder} ! audioconvert ! audioresample ! audio/x-raw,format=F32LE,rate=48000,channels=2 ! appsink name=sink sync=false max-buffers=64")
    {
        gst_util_set_object_arg(Find("source"), "location", path);
        sink = Find("sink");
        Start();
    }

    /// <summary>All of it, 48,000 stereo frames a second, left and right in turn; null when there is none, or none that can be decoded here.</summary>
    public static Task<float[]?> ReadAsync(string path) => Task.Run(() =>
    {
        if (GStreamer.MissingForFiles is not null || !GStreamer.Has(Decoder))
            return null;
        using var track = new SoundTrack(path);
        return track.Read();
    });

    unsafe float[]? Read()
    {
        const ulong Moment = 100_000_000;
        var samples = new List<float>();
        while (gst_app_sink_is_eos(sink) == 0)
        {
            var sample = gst_app_sink_try_pull_sample(sink, Moment);
            if (sample == 0)
            {
                if (TakeError() is not null)
                    break;
                continue;
            }
            var buffer = gst_sample_get_buffer(sample);
            var size = gst_buffer_get_size(buffer);
            var before = samples.Count;
            CollectionsMarshal.SetCount(samples, before + (int)size / sizeof(float));
            fixed (float* place = CollectionsMarshal.AsSpan(samples)[before..])
                gst_buffer_extract(buffer, 0, place, size);
            gst_mini_object_unref(sample);
        }
        return samples.Count > 0 ? [.. samples] : null;
    }
}
