/*
 * Takes libVLC's log lines, fills in their printf formats where the platform allows, and keeps the
 * last ones until a caller drains them. Attach registers OnLog, which libVLC calls on threads of
 * its own; it hands the lines that pass the level check to Add, which filters them, masks
 * addresses, counts lost decoder sessions and stores the rest. The state is static, so all
 * attached instances share one queue, one counter and one Verbose switch. A lock guards the queue,
 * Interlocked the counter.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Game.Video;

/// <summary>Keeps what libVLC said last, for the moment when something fails.</summary>
static unsafe class LibVlcLog
{
    public const int Capacity = 120;

    const int NoticeLevel = 2, WarningLevel = 3, ErrorLevel = 4;

    // Only there is the list of arguments a plain row of eight bytes each.
    static readonly bool CanFormatArgs = OperatingSystem.IsMacOS() && RuntimeInformation.ProcessArchitecture == Architecture.Arm64;

    static readonly Queue<string> Recent = [];
    static volatile bool verbose;
    /// <summary>
    /// It only grows: to learn of a new loss, compare it with a value read earlier.
    /// </summary>
    static int hardwareDecoderInvalidations;

    /// <summary>Writes every line to the app's log too.</summary>
    public static bool Verbose { set => verbose = value; }

    public static int HardwareDecoderInvalidations => Volatile.Read(ref hardwareDecoderInvalidations);

    public static void Attach(nint instance) => LibVlcNative.libvlc_log_set(instance, &OnLog, 0);

    /// <summary>The lines kept since the last call, oldest first.</summary>
    public static string DrainRecent()
    {
        lock (Recent)
        {
            var lines = string.Join('\n', Recent);
            Recent.Clear();
            return lines;
        }
    }

    public static void Add(int level, string module, string message)
    {
        if (level < NoticeLevel && !verbose || IsNoise(message))
            return;
        if (message.Contains("kVTInvalidSessionErr") || message.Contains("-12903"))
            Interlocked.Increment(ref hardwareDecoderInvalidations);
        var letter = level switch { >= ErrorLevel => "E", WarningLevel => "W", NoticeLevel => "N", _ => "D" };
        // Masked first, because the line may go to the app's log as well as to the kept ones, and
        // an address in it may hold a password.
        var line = $"{letter} {module}: {StreamAddress.MaskIn(message)}";
        if (verbose)
            Debug.Log("[VLC] " + line);
        // Lines below notice are not kept even when verbose, so they can't push out the warnings
        // that explain a failure.
        if (level < NoticeLevel)
            return;
        lock (Recent)
        {
            Recent.Enqueue(line);
            while (Recent.Count > Capacity)
                Recent.Dequeue();
        }
    }

    /// <summary>Fills in a message as printf does, from arguments of eight bytes each.</summary>
    public static string Format(string format, nint* arguments)
    {
        // With the arguments "ab" and 7, "%-3s:%4d" becomes "ab:7": flags and widths are read but
        // not applied.
        var text = new StringBuilder();
        for (var i = 0; i < format.Length; i++)
        {
            if (format[i] != '%')
            {
                text.Append(format[i]);
                continue;
            }
            var start = i++;
            while (i < format.Length && "-+ #0".Contains(format[i]))
                i++;
            // The result is dropped, but the call is needed: a "*" uses up an argument, and
            // without stepping over it all later values would be off by one.
            ReadNumber(format, ref i, ref arguments);
            int? precision = null;
            if (i < format.Length && format[i] == '.')
            {
                i++;
                // "%.*s" takes the length from one argument and the text from the next: 3 and
                // "abcdef" give "abc".
                precision = ReadNumber(format, ref i, ref arguments);
            }
            var isLong = false;
            for (; i < format.Length && "hlLqjzt".Contains(format[i]); i++)
                isLong |= format[i] != 'h';
            if (i < format.Length && format[i] == '%')
            {
                text.Append('%');
                continue;
            }
            // At an unknown or cut-off placeholder the rest of the format is added as it stands,
            // since the arguments behind it can no longer be matched with certainty.
            if (i >= format.Length || Convert(format[i], isLong, precision, arguments) is not { } value)
                return text.Append(format, start, format.Length - start).ToString();
            text.Append(value);
            arguments++;
        }
        return text.ToString();
    }

    static bool IsNoise(string message) =>
        message.EndsWith(" does not exist", StringComparison.Ordinal)
        && (message.StartsWith("option marq-", StringComparison.Ordinal) || message.StartsWith("option audiounit_ios-", StringComparison.Ordinal));

    /// <summary>Digits, or a "*" that stands for the next argument; 0 without either.</summary>
    static int ReadNumber(string format, ref int at, ref nint* arguments)
    {
        if (at < format.Length && format[at] == '*')
        {
            at++;
            return (int)*arguments++;
        }
        var number = 0;
        for (; at < format.Length && char.IsAsciiDigit(format[at]); at++)
            number = number * 10 + format[at] - '0';
        return number;
    }

    static string? Convert(char kind, bool isLong, int? precision, nint* argument)
    {
        long value = *argument;
        // Without a length sign only the lower four bytes belong to the value: -1 under "%u" gives
        // 4294967295.
        var unsigned = isLong ? (ulong)value : (uint)value;
        return kind switch
        {
            'd' or 'i' => (isLong ? value : (int)value).ToString(CultureInfo.InvariantCulture),
            'u' => unsigned.ToString(CultureInfo.InvariantCulture),
            'x' or 'X' => "0x" + unsigned.ToString("x"),
            'o' => System.Convert.ToString((long)unsigned, 8),
            'c' => ((char)value).ToString(),
            'p' => "0x" + value.ToString("x"),
            's' => Cut(Marshal.PtrToStringUTF8((nint)value) ?? "(null)", precision),
            'e' or 'f' or 'g' or 'E' or 'F' or 'G' => BitConverter.Int64BitsToDouble(value).ToString("0.###", CultureInfo.InvariantCulture),
            _ => null,
        };
    }

    /// <summary>
    /// A null or negative length leaves the text whole, as the comparison is then false. It counts
    /// chars, not bytes.
    /// </summary>
    static string Cut(string text, int? length) => length >= 0 && length < text.Length ? text[..length.Value] : text;

    [UnmanagedCallersOnly]
    static void OnLog(nint data, int level, nint context, nint format, nint arguments)
    {
        try
        {
            if (level < NoticeLevel && !verbose)
                return;
            LibVlcNative.libvlc_log_get_context(context, out var module, out _, out _);
            var text = Marshal.PtrToStringUTF8(format) ?? "";
            // Where arguments can't be read, the bare format is logged with its placeholders still
            // in it.
            Add(level, Marshal.PtrToStringUTF8(module) ?? "", CanFormatArgs ? Format(text, (nint*)arguments) : text);
        }
        catch (Exception)
        {
            // A line of the log is not worth a failure inside libVLC.
        }
    }
}
