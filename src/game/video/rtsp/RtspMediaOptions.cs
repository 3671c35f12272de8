/*
 * Turns the stream settings into libVLC media options, and reads the decoder choice back out of
 * such a list for the statistics. Build puts the user's extra options last, and DescribeDecoder
 * goes by the last match, so an extra option overrides the built-in one in the description.
 */
namespace Game.Video;

/// <summary>The options that a stream is played with, as libVLC names them.</summary>
public static class RtspMediaOptions
{
    public const string OverTcp = ":rtsp-tcp";

    const string CodecOption = ":codec=", AvcodecHardwareOption = ":avcodec-hw=";

    static readonly string[] BaseOptions = [":network-caching=200", ":clock-jitter=0", ":clock-synchro=0", ":rtsp-frame-buffer-size=1000000"];
    static readonly string[] SoftwareDecodingOptions = [":codec=avcodec", ":avcodec-hw=none"];
    static readonly string[] HardwareDecodingOptions = [":codec=videotoolbox,avcodec"];
    static readonly string[] KeepLateFramesOptions = [":no-drop-late-frames", ":no-skip-frames"];

    /// <summary>
    /// Extra options are split at spaces, so a single option cannot contain one; null or blank text
    /// adds nothing.
    /// </summary>
    public static IReadOnlyList<string> Build(StreamSettings settings) =>
    [
        .. BaseOptions,
        .. settings.RtspHardwareDecoding ? HardwareDecodingOptions : SoftwareDecodingOptions,
        .. settings.RtspOverTcp ? [OverTcp] : Array.Empty<string>(),
        .. settings.RtspDropLateFrames ? [] : KeepLateFramesOptions,
        .. (settings.RtspExtraOptions ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries),
    ];

    /// <summary>
    /// Software decoding gives "libvlc codec=avcodec avcodec-hw=none", hardware decoding "libvlc
    /// codec=videotoolbox,avcodec".
    /// </summary>
    public static string DescribeDecoder(IReadOnlyList<string> options)
    {
        var text = "libvlc codec=" + (LastValue(options, CodecOption) ?? "any");
        return LastValue(options, AvcodecHardwareOption) is { } hardware ? $"{text} avcodec-hw={hardware}" : text;
    }

    /// <summary>
    /// Null when no option has the prefix; an option that ends right after it gives an empty
    /// string.
    /// </summary>
    static string? LastValue(IReadOnlyList<string> options, string prefix) =>
        options.LastOrDefault(option => option.StartsWith(prefix, StringComparison.Ordinal))?[prefix.Length..];
}
