/*
 * Declares the C functions of GStreamer, GObject, GLib, libnice and libc for managed code, with
 * the structs they exchange. The library constants are bare names that the resolver installed by
 * NativeLibraries.Load turns into real files, so Load comes before the first call into GStreamer.
 * Objects travel as nint, which says nothing about ownership: the caller must know whether a
 * result is its own, and which function releases it. C's booleans arrive as int, with 0 for false.
 */
using System.Runtime.InteropServices;

namespace Media;

/// <summary>The native functions in use. None takes variable arguments: those break on arm64 Macs.</summary>
static unsafe partial class Native
{
    /// <summary>
    /// NativeLibraries builds file names around these: Core becomes libgstreamer-1.0.so.0 on Linux
    /// and gstreamer-1.0-0.dll on Windows.
    /// </summary>
    public const string Core = "gstreamer-1.0", Objects = "gobject-2.0", Base = "glib-2.0", App = "gstapp-1.0", SdpText = "gstsdp-1.0", WebRtc = "gstwebrtc-1.0", Ice = "nice", RtspServing = "gstrtspserver-1.0";
    const StringMarshalling Utf8 = StringMarshalling.Utf8;

    // Elements and pipelines
    [LibraryImport(Core)] public static partial int gst_init_check(nint argc, nint argv, nint* error);
    /// <summary>
    /// Gives a reference the caller must release, or 0 when no plugin offers the element.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_element_factory_find(string name);
    /// <summary>
    /// May set the error even when it returns an element, so a result other than 0 does not mean
    /// that there is no error to free. The error pointer must start as 0.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_parse_launch(string description, nint* error);
    /// <summary>
    /// With ghostPads other than 0, pads left unlinked inside become pads of the bin itself, so it
    /// can be linked like a single element.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_parse_bin_from_description(string description, int ghostPads, nint* error);
    [LibraryImport(Core)] public static partial int gst_bin_add(nint bin, nint element);
    /// <summary>
    /// The element comes with a reference that the caller must release.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_bin_get_by_name(nint bin, string name);
    /// <summary>
    /// Returns 0 for failure, 1 when the change is done and 2 when it goes on in the background;
    /// gst_element_get_state can wait for its end.
    /// </summary>
    [LibraryImport(Core)] public static partial int gst_element_set_state(nint element, int state);
    [LibraryImport(Core)] public static partial int gst_element_get_state(nint element, nint state, nint pending, ulong timeout);
    [LibraryImport(Core)] public static partial int gst_element_seek_simple(nint element, int format, int flags, long position);
    [LibraryImport(Core)] public static partial int gst_element_query_duration(nint element, int format, out long duration);
    [LibraryImport(Core)] public static partial int gst_element_sync_state_with_parent(nint element);
    /// <summary>
    /// Takes over the event, so the caller must not release it afterwards.
    /// </summary>
    [LibraryImport(Core)] public static partial int gst_element_send_event(nint element, nint message);
    [LibraryImport(Core)] public static partial nint gst_event_new_custom(int type, nint structure);
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_element_get_static_pad(nint element, string name);
    [LibraryImport(Core)] public static partial ulong gst_element_get_current_running_time(nint element);
    /// <summary>
    /// Unlike the functions that return a boolean, this one gives 0 for success and a negative
    /// number for failure.
    /// </summary>
    [LibraryImport(Core)] public static partial int gst_pad_link(nint source, nint sink);
    [LibraryImport(Core)] public static partial int gst_pad_unlink(nint source, nint sink);
    [LibraryImport(Core)] public static partial nint gst_pad_get_peer(nint pad);
    [LibraryImport(Core)] public static partial nint gst_pad_get_current_caps(nint pad);
    /// <summary>
    /// The callback runs on the thread that carries the data, so slow work there holds up the
    /// stream. It has to be a static method marked UnmanagedCallersOnly.
    /// </summary>
    [LibraryImport(Core)] public static partial nuint gst_pad_add_probe(nint pad, int mask, delegate* unmanaged<nint, nint, nint, int> callback, nint data, nint destroy);
    /// <summary>
    /// Parses the text by the property's own type, so an enum can be set by its short name.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial void gst_util_set_object_arg(nint target, string property, string value);
    [LibraryImport(Core)] public static partial nint gst_object_ref(nint target);
    [LibraryImport(Core)] public static partial void gst_object_unref(nint target);
    /// <summary>
    /// For buffers, samples, caps, messages and events, which are not GObjects; elements, pads and
    /// buses go to gst_object_unref. Mixing the two up corrupts memory.
    /// </summary>
    [LibraryImport(Core)] public static partial void gst_mini_object_unref(nint target);

    // Messages, structures, promises
    [LibraryImport(Core)] public static partial nint gst_element_get_bus(nint element);
    /// <summary>
    /// The timeout is in nanoseconds: 0 returns at once, ulong.MaxValue waits without end. A
    /// message belongs to the caller; 0 means none came.
    /// </summary>
    [LibraryImport(Core)] public static partial nint gst_bus_timed_pop_filtered(nint bus, ulong timeout, int types);
    /// <summary>
    /// Both results belong to the caller: the error goes to g_error_free, the debug text to g_free.
    /// </summary>
    [LibraryImport(Core)] public static partial void gst_message_parse_error(nint message, out nint error, out nint debug);
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_caps_from_string(string text);
    /// <summary>
    /// Borrowed from the caps and gone with them.
    /// </summary>
    [LibraryImport(Core)] public static partial nint gst_caps_get_structure(nint caps, uint index);
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_structure_new_from_string(string text);
    /// <summary>
    /// The text stays the structure's own, so it is read with GObject.Text, not TakeText.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial nint gst_structure_get_string(nint structure, string field);
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial int gst_structure_get_int(nint structure, string field, out int value);
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial int gst_structure_get_fraction(nint structure, string field, out int numerator, out int denominator);
    [LibraryImport(Core)] public static partial int gst_structure_n_fields(nint structure);
    [LibraryImport(Core)] public static partial nint gst_structure_nth_field_name(nint structure, uint index);
    /// <summary>
    /// Points into the structure, so it must not be unset or used after the structure is gone; null
    /// when the field is missing.
    /// </summary>
    [LibraryImport(Core, StringMarshalling = Utf8)] public static partial GValue* gst_structure_get_value(nint structure, string field);
    /// <summary>
    /// The type's number is given out at run time, so it can't be a constant.
    /// </summary>
    [LibraryImport(Core)] public static partial nuint gst_structure_get_type();
    /// <summary>
    /// Makes a new string, which is why GObject.Read hands it to TakeText.
    /// </summary>
    [LibraryImport(Core)] public static partial nint gst_value_serialize(GValue* value);
    [LibraryImport(Core)] public static partial nint gst_promise_new_with_change_func(delegate* unmanaged<nint, nint, void> callback, nint data, nint destroy);
    [LibraryImport(Core)] public static partial int gst_promise_wait(nint promise);
    /// <summary>
    /// The reply is owned by the promise; read it before releasing that.
    /// </summary>
    [LibraryImport(Core)] public static partial nint gst_promise_get_reply(nint promise);

    // Pictures in and out
    [LibraryImport(Core)] public static partial nint gst_buffer_new_allocate(nint allocator, nuint size, nint parameters);
    /// <summary>
    /// Returns the bytes really copied, which are fewer than asked when the buffer is too small.
    /// </summary>
    [LibraryImport(Core)] public static partial nuint gst_buffer_fill(nint buffer, nuint offset, void* source, nuint size);
    [LibraryImport(Core)] public static partial nuint gst_buffer_extract(nint buffer, nuint offset, void* target, nuint size);
    [LibraryImport(Core)] public static partial nuint gst_buffer_get_size(nint buffer);
    /// <summary>
    /// After success, Data may be used until gst_buffer_unmap gets the same MapInfo back.
    /// </summary>
    [LibraryImport(Core)] public static partial int gst_buffer_map(nint buffer, out MapInfo info, int flags);
    [LibraryImport(Core)] public static partial void gst_buffer_unmap(nint buffer, ref MapInfo info);
    [LibraryImport(Core)] public static partial nint gst_sample_get_buffer(nint sample);
    [LibraryImport(Core)] public static partial nint gst_sample_get_caps(nint sample);
    [LibraryImport(Core)] public static partial nint gst_sample_get_segment(nint sample);
    [LibraryImport(Core)] public static partial ulong gst_segment_to_stream_time(nint segment, int format, ulong position);
    /// <summary>
    /// Gives 0 on a timeout and also at the end of the stream; gst_app_sink_is_eos tells the two
    /// apart. A sample is the caller's to release.
    /// </summary>
    [LibraryImport(App)] public static partial nint gst_app_sink_try_pull_sample(nint sink, ulong timeout);
    [LibraryImport(App)] public static partial int gst_app_sink_is_eos(nint sink);
    [LibraryImport(App)] public static partial int gst_app_src_end_of_stream(nint source);
    /// <summary>
    /// Takes over the buffer, so one from FrameSource.NewBuffer is not released after the push.
    /// Returns 0 when it was accepted.
    /// </summary>
    [LibraryImport(App)] public static partial int gst_app_src_push_buffer(nint source, nint buffer);

    // Session descriptions
    [LibraryImport(SdpText, StringMarshalling = Utf8)] public static partial int gst_sdp_message_new_from_text(string text, out nint message);
    [LibraryImport(SdpText)] public static partial nint gst_sdp_message_as_text(nint message);
    /// <summary>
    /// Takes over the SDP message; freeing the description frees both.
    /// </summary>
    [LibraryImport(WebRtc)] public static partial nint gst_webrtc_session_description_new(int type, nint message);
    [LibraryImport(WebRtc)] public static partial void gst_webrtc_session_description_free(nint description);

    // Objects, signals, values
    [LibraryImport(Objects, StringMarshalling = Utf8)] public static partial nuint g_signal_connect_data(nint target, string signal, nint handler, nint data, nint destroy, int flags);
    [LibraryImport(Objects)] public static partial void g_signal_handler_disconnect(nint target, nuint id);
    [LibraryImport(Objects, StringMarshalling = Utf8)] public static partial uint g_signal_lookup(string name, nuint type);
    [LibraryImport(Objects)] public static partial void g_signal_query(uint id, out SignalQuery query);
    /// <summary>
    /// The first value is the instance and the arguments follow. The result must be initialised to
    /// the signal's return type, or null if it has none.
    /// </summary>
    [LibraryImport(Objects)] public static partial void g_signal_emitv(GValue* instanceAndArguments, uint id, uint detail, GValue* result);
    [LibraryImport(Objects)] public static partial GValue* g_value_init(GValue* value, nuint type);
    [LibraryImport(Objects)] public static partial void g_value_unset(GValue* value);
    [LibraryImport(Objects)] public static partial void g_value_set_instance(GValue* value, nint instance);
    [LibraryImport(Objects)] public static partial void g_value_set_boxed(GValue* value, nint boxed);
    [LibraryImport(Objects)] public static partial nint g_value_get_boxed(GValue* value);
    [LibraryImport(Objects)] public static partial nint g_value_dup_object(GValue* value);
    [LibraryImport(Objects, StringMarshalling = Utf8)] public static partial void g_value_set_string(GValue* value, string? text);
    [LibraryImport(Objects, StringMarshalling = Utf8)] public static partial void g_object_get_property(nint target, string name, GValue* value);
    [LibraryImport(Objects)] public static partial void g_object_unref(nint target);
    [LibraryImport(Objects)] public static partial nuint g_type_fundamental(nuint type);
    [LibraryImport(Base)] public static partial void g_free(nint memory);
    [LibraryImport(Base)] public static partial void g_error_free(nint error);

    // The connection checks below WebRTC
    [LibraryImport(Ice)] public static partial int nice_agent_restart_stream(nint agent, uint stream);
    /// <summary>
    /// Both texts are new strings for the caller to free.
    /// </summary>
    [LibraryImport(Ice)] public static partial int nice_agent_get_local_credentials(nint agent, uint stream, out nint user, out nint password);

    // The server for RTSP, a library that many systems lack
    [LibraryImport(RtspServing)] public static partial nint gst_rtsp_server_new();
    [LibraryImport(RtspServing, StringMarshalling = Utf8)] public static partial void gst_rtsp_server_set_address(nint server, string address);
    [LibraryImport(RtspServing, StringMarshalling = Utf8)] public static partial void gst_rtsp_server_set_service(nint server, string service);
    /// <summary>
    /// Address and service must be set before this, since it opens the socket. Returns 0 on
    /// failure.
    /// </summary>
    [LibraryImport(RtspServing)] public static partial uint gst_rtsp_server_attach(nint server, nint context);
    [LibraryImport(RtspServing)] public static partial int gst_rtsp_server_get_bound_port(nint server);
    [LibraryImport(RtspServing)] public static partial nint gst_rtsp_server_client_filter(nint server, delegate* unmanaged<nint, nint, nint, int> filter, nint data);
    [LibraryImport(RtspServing)] public static partial nint gst_rtsp_server_get_mount_points(nint server);
    /// <summary>
    /// Takes over the factory's reference; the mount points themselves are still the caller's to
    /// release.
    /// </summary>
    [LibraryImport(RtspServing, StringMarshalling = Utf8)] public static partial void gst_rtsp_mount_points_add_factory(nint mounts, string path, nint factory);
    [LibraryImport(RtspServing)] public static partial nint gst_rtsp_media_factory_new();
    [LibraryImport(RtspServing, StringMarshalling = Utf8)] public static partial void gst_rtsp_media_factory_set_launch(nint factory, string description);
    [LibraryImport(RtspServing)] public static partial nint gst_rtsp_media_get_element(nint media);
    [LibraryImport(Base)] public static partial nint g_main_context_new();
    [LibraryImport(Base)] public static partial void g_main_context_unref(nint context);
    [LibraryImport(Base)] public static partial nint g_main_loop_new(nint context, int isRunning);
    /// <summary>
    /// Blocks its thread until g_main_loop_quit is called, which another thread may do.
    /// </summary>
    [LibraryImport(Base)] public static partial void g_main_loop_run(nint loop);
    [LibraryImport(Base)] public static partial void g_main_loop_quit(nint loop);
    [LibraryImport(Base)] public static partial void g_main_loop_unref(nint loop);

    /// <summary>
    /// Exists in glibc, not on Windows or macOS, where a call throws. The resolver finds no file
    /// for this name and returns 0, so the runtime's own search takes over.
    /// </summary>
    [LibraryImport("libc")] public static partial int malloc_trim(nuint keep);

    /// <summary>
    /// A type number and two eight-byte slots, 24 bytes in a 64-bit process. GObject reads Data
    /// directly, so the order and sizes must match C.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct GValue
    {
        public nuint Type;
        public long Data, MoreData;
    }

    /// <summary>
    /// Filled by g_signal_query. Sequential layout pads as C does: in a 64-bit process Id takes 4
    /// bytes, Name starts at 8, Result at 32 and Parameters at 48.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct SignalQuery
    {
        public uint Id;
        public nint Name;
        public nuint Owner;
        public uint Flags;
        /// <summary>
        /// Bit 0 may carry a flag, so GObject.Plain clears it before the type is used; the same
        /// goes for the entries of Parameters.
        /// </summary>
        public nuint Result;
        public uint Count;
        /// <summary>
        /// Holds Count entries that belong to GObject and must not be freed.
        /// </summary>
        public nuint* Parameters;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct MapInfo
    {
        public nint Memory;
        public int Flags;
        public byte* Data;
        public nuint Size, MaxSize;
        /// <summary>
        /// Never read here, but native code writes the whole struct, so without these fields it
        /// would write past the end.
        /// </summary>
        readonly nint user0, user1, user2, user3, reserved0, reserved1, reserved2, reserved3;
    }
}
