using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>Looks at what passes between two elements.</summary>
static unsafe class PadProbe
{
    public const int Buffers = 1 << 4, EventsUpstream = 1 << 7;
    public const int CustomUpstreamEvent = 270 << 8 | 1;

    /// <summary>What a probe answers.</summary>
    public const int Drop = 0, GoOn = 1;

    public static void Add(nint element, string name, int what, delegate* unmanaged<nint, nint, nint, int> probe, nint id)
    {
        var pad = gst_element_get_static_pad(element, name);
        gst_pad_add_probe(pad, what, probe, id, 0);
        gst_object_unref(pad);
    }

    /// <summary>An event's type follows the 64 bytes that all such objects have. Nothing else of this type comes from those who decode.</summary>
    public static bool IsKeyFrameRequest(nint info) => Marshal.ReadInt32(Data(info), 64) == CustomUpstreamEvent;

    /// <summary>A probe is told its type, its number and then what passes.</summary>
    public static nint Data(nint info) => Marshal.ReadIntPtr(info, 16);
}
