/*
 * Turns the command line into one immutable record, which Program.cs reads for the rest of the
 * run. Parse starts from the defaults and walks the arguments once, left to right; each option it
 * knows gives a changed copy of the record, so of an option given twice the later one counts. The
 * local functions share the loop's index, and an option that needs a value moves it on past that
 * value. The first wrong option or value ends the parsing with a FormatException, whose message is
 * printed to the user as it is.
 */
using System.Globalization;

namespace Desktop;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public const string Help = """
        ./play [OPTIONS]
          --backend URL         play against another back end than the practice one
          --profile NAME        a player of your own: settings, secrets and pictures apart from the others
          --size WIDTHxHEIGHT   size of the window (default 540x1080)
          --stream URL          no game: one machine's picture and buttons to steer it, such as http://127.0.0.1:5480/live/m1/whep
                                or ws://127.0.0.1:5480/webrtc-session.json#m1
          --tools               a menu for testers: money, the log, any machine's picture and more
          --headless            no window: the picture stays in memory, the log goes to standard output
          --screenshot FILE     save the picture as PNG ...
          --after SECONDS       ... after this time (default 5)
          --exit-after SECONDS  end by itself
        """;

    /// <summary>
    /// Null here and in Stream makes Program.cs find or start the practice back end.
    /// </summary>
    public Uri? Backend { get; private init; }
    public Uri? Stream { get; private init; }
    public string Profile { get; private init; } = "default";
    public int Width { get; private init; } = 540;
    public int Height { get; private init; } = 1080;
    public bool Tools { get; private init; }
    public bool Headless { get; private init; }
    public string? Screenshot { get; private init; }
    public double After { get; private init; } = 5;
    /// <summary>
    /// Null lets the program run until something else ends it.
    /// </summary>
    public double? ExitAfter { get; private init; }
    public bool WantsHelp { get; private init; }

    /// <summary>Fails with a sentence for the user.</summary>
    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            // Kept before Value moves the index on, so a message names the option and not its
            // value.
            var name = arguments[i];
            // A size of 540x1080 splits into two parts and passes; 540, 0x1080 and 1x2x3 are
            // refused, since there must be exactly two whole numbers above zero.
            options = name switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "--tools" => options with { Tools = true },
                "--headless" => options with { Headless = true },
                "--backend" => options with { Backend = Uri.TryCreate(Value(), UriKind.Absolute, out var url) && url.Scheme is "http" or "https" ? url : throw Wrong("an http or https address") },
                "--stream" => options with { Stream = Uri.TryCreate(Value(), UriKind.Absolute, out var url) && url.Scheme is "http" or "https" or "ws" or "wss" ? url : throw Wrong("the address of a machine's video") },
                "--profile" => options with { Profile = Value() is var text && text.Length > 0 && text.All(c => char.IsLetterOrDigit(c) || c is '-' or '_') ? text : throw Wrong("letters and digits") },
                "--size" => Value().Split('x') is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height) && width > 0 && height > 0
                    ? options with { Width = width, Height = height } : throw Wrong("WIDTHxHEIGHT"),
                "--screenshot" => options with { Screenshot = Value() },
                "--after" => options with { After = Seconds() },
                "--exit-after" => options with { ExitAfter = Seconds() },
                _ => throw new FormatException($"{name} is no option. See --help."),
            };

            string Value() => ++i < arguments.Length ? arguments[i] : throw Wrong("a value");

            // The invariant culture reads 2.5 the same on every system, whatever its decimal sign.
            double Seconds() => double.TryParse(Value(), CultureInfo.InvariantCulture, out var seconds) ? seconds : throw Wrong("a number of seconds");

            FormatException Wrong(string wanted) => new($"{name} needs {wanted}. See --help.");
        }

        return options;
    }
}
