using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>A GStreamer pipeline with its signals. Closing it joins GStreamer's threads, so that happens on the thread pool.</summary>
public abstract unsafe class Pipeline : IDisposable, IAsyncDisposable
{
    private protected const int EndMessage = 1, ErrorMessage = 2;
    private protected const string Ended = "stream ended";
    const int Stopped = 1, Playing = 4;

    static readonly ConcurrentDictionary<Pipeline, bool> Open = new();

    readonly Lock gate = new();
    readonly List<(nint Source, nuint Handler)> signals = [];
    readonly List<nint> held = [];
    private protected readonly nint pipeline;
    Task? closing;

    // GStreamer's threads must not outlive the libraries that they run in.
    static Pipeline() => AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        Task.WhenAny(Task.WhenAll(Open.Keys.Select(pipeline => pipeline.DisposeAsync().AsTask())), Task.Delay(TimeSpan.FromSeconds(2))).Wait();

    /// <param name="missing">What GStreamer lacks for this pipeline, or null.</param>
    /// <param name="description">The elements and their links, as gst-launch reads them.</param>
    private protected Pipeline(string? missing, string description)
    {
        if (missing is not null)
            throw new NotSupportedException(missing);
        nint error = 0;
        pipeline = gst_parse_launch($"pipeline.( {description} )", &error);
        if (pipeline == 0 || error != 0)
            throw new InvalidOperationException("GStreamer refused a pipeline: " + GObject.TakeError(error));
        Id = Callbacks.Add(this);
        Open[this] = true;
    }

    /// <summary>The number by which native callbacks find this object.</summary>
    private protected nint Id { get; }

    /// <summary>What ended the pipeline since the last call, or null: an error's text, or "stream ended".</summary>
    public string? TakeError() => Take(EndMessage | ErrorMessage);

    private protected string? Take(int messages, TimeSpan wait = default)
    {
        string? text = null;
        Use(pipeline, pipeline =>
        {
            nint bus = gst_element_get_bus(pipeline), message = gst_bus_timed_pop_filtered(bus, (ulong)wait.Ticks * 100, messages);
            gst_object_unref(bus);
            if (message == 0)
                return;
            // A message begins with 64 bytes that all such objects have; its type follows.
            if (Marshal.ReadInt32(message, 64) == EndMessage)
            {
                text = Ended;
            }
            else
            {
                gst_message_parse_error(message, out var error, out var debug);
                text = GObject.TakeError(error);
                g_free(debug);
            }
            gst_mini_object_unref(message);
        });
        return text;
    }

    public void Dispose()
    {
        lock (gate)
            closing ??= Task.Run(() =>
            {
                Close();
                Open.TryRemove(this, out _);
            });
    }

    public ValueTask DisposeAsync()
    {
        Dispose();
        return new ValueTask(closing!);
    }

    private protected void Start() => gst_element_set_state(pipeline, Playing);

    /// <summary>The video that the pipeline decodes with the elements of <see cref="VideoTrack.Describe"/>.</summary>
    private protected VideoTrack FindTrack(string encoding) => new(pipeline, encoding);

    /// <summary>An element by its name in the description; it lives as long as the pipeline.</summary>
    private protected nint Find(string name)
    {
        var element = gst_bin_get_by_name(pipeline, name);
        lock (gate)
            held.Add(element);
        return element;
    }

    /// <summary>Builds a part whose open ends become its pads, and sets it going inside the pipeline.</summary>
    private protected nint AddPart(string description)
    {
        nint error = 0;
        var part = gst_parse_bin_from_description(description, 1, &error);
        if (part == 0)
            throw new InvalidOperationException("GStreamer refused a part: " + GObject.TakeError(error));
        gst_bin_add(pipeline, part);
        gst_element_sync_state_with_parent(part);
        return part;
    }

    private protected void Connect(nint source, string signal, nint handler)
    {
        var id = g_signal_connect_data(source, signal, handler, Id, 0, 0);
        lock (gate)
            signals.Add((source, id));
    }

    /// <summary>Does something with an element that another thread may be closing; false, and nothing done, when it is closed.</summary>
    private protected bool Use(nint element, Action<nint> action)
    {
        lock (gate)
        {
            if (closing is not null)
                return false;
            gst_object_ref(element);
        }
        try
        {
            action(element);
            return true;
        }
        finally
        {
            gst_object_unref(element);
        }
    }

    private protected virtual void Close()
    {
        Callbacks.Remove(Id);
        gst_element_set_state(pipeline, Stopped);
        foreach (var (source, handler) in signals)
            g_signal_handler_disconnect(source, handler);
        foreach (var element in held)
            gst_object_unref(element);
        gst_object_unref(pipeline);
        GiveMemoryBack();
    }

    /// <summary>glibc keeps a pool of memory for every thread, and each pipeline has new ones: the process would grow with every connection.</summary>
    static void GiveMemoryBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, without such pools.
        }
    }
}
