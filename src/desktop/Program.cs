/*
 * Starts the desktop program and ends it with an exit code: 2 for a wrong option, 1 for a failed
 * start, otherwise Environment.ExitCode. The order matters: the options name the profile,
 * OpenFolder sets the data folder and takes the profile's lock, and only then can the preferences
 * be opened there. The search for the back end runs beside the window's loop, while StartAsync,
 * posted to that loop, shows the launch screen, waits for the search and starts the game.
 */
using System.Runtime.InteropServices;
using Desktop;

// Compared with HResult to tell a file in use from other failures. The hexadecimal value is too
// large for an int, hence unchecked, which turns it negative.
const int LockedOnLinux = 11, LockedOnMac = 35, LockedOnWindows = unchecked((int)0x80070020);

Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

FileStream? playing;
try
{
    playing = OpenFolder(options);
}
catch (IOException e) when (e.HResult is LockedOnLinux or LockedOnMac or LockedOnWindows)
{
    Console.Error.WriteLine("This player is already playing in another window. Another player starts with ./play --profile NAME.");
    return 1;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The game has no place for what it must keep: {e.Message}");
    return 1;
}

// Holds the lock file open until the program ends; null, as for a stream, is allowed here.
using var _ = playing;
Application.Version = typeof(Program).Assembly.GetName().Version!.ToString(3);
Application.ScreenSize = new Vector2(options.Width, options.Height);
Preferences.Open(Path.Combine(Application.DataFolder, "preferences.json"));

// Ended from outside it goes in order too, and keeps what it has loaded.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);

// Beside the opening of the window: both take their time.
var practice = options is { Backend: null, Stream: null } ? Task.Run(PracticeBackEnd.FindOrStartAsync) : Task.FromResult<PracticeBackEnd.Hello?>(null);
Loop.Post(() => StartAsync(options, practice).Forget());
try
{
    if (options.Headless)
        Loop.RunHeadless();
    else
        Loop.Run("Jentri", options.Width, options.Height);
    Preferences.Save();
    return Environment.ExitCode;
}
catch (InvalidOperationException e) when (Clock.Frame == 0)
{
    Console.Error.WriteLine($"{e.Message}. Without a screen there is --headless.");
    return 1;
}

// Two games of one player would each take the session for theirs. The system lets go of the file when the program ends, however that happens.
static FileStream? OpenFolder(Options options)
{
    Application.DataFolder = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "jentri", "profiles", options.Profile);
    Directory.CreateDirectory(Application.DataFolder);
    // FileShare.None is the lock: a second game with this profile fails to open the file. A stream
    // takes none, so it can run beside the game.
    return options.Stream is null ? new FileStream(Path.Combine(Application.DataFolder, "playing"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None) : null;
}

static void End(PosixSignalContext signal)
{
    // Without this the signal would end the process before the loop could finish and the
    // preferences be saved.
    signal.Cancel = true;
    Loop.Post(Application.Quit);
}

static async Task StartAsync(Options options, Task<PracticeBackEnd.Hello?> practice)
{
    Watch(options).Forget();
    if (options.Stream is { } stream)
    {
        await StreamWindow.OpenAsync(stream);
        return;
    }

    await LaunchScreenOverlay.ShowAsync();
    if (options.Backend is { } address)
    {
        AppDeclinationManager.UseBackEnd(address.ToString());
    }
    else
    {
        // The result isn't needed: PracticeBackEnd hands over the address itself once it gets an
        // answer, so the game starts even after a null.
        await practice;
        // It runs on this machine: no network is needed for it.
        Application.ReachabilitySource = () => Reachability.ReachableViaLocalAreaNetwork;
    }

    FenloLibManager.IsTestMode = options.Tools;
    GameRuntimeBootstrap.Start();
    Application.SetIcon(Sprite.Load("art/app-icon.svg")!);
}

static async Task Watch(Options options)
{
    if (options.Screenshot is { } file)
    {
        await Wait.RealSeconds(options.After);
        await Wait.EndOfFrame();
        using var picture = Application.Capture((int)Application.ScreenSize.X, (int)Application.ScreenSize.Y);
        try
        {
            File.WriteAllBytes(file, picture.EncodePng());
            Console.WriteLine($"Saved {file}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The picture can't be saved: {e.Message}");
            Environment.ExitCode = 1;
            Application.Quit();
            return;
        }
    }

    if (options.ExitAfter is not { } seconds)
        return;
    // With --after 5 and --exit-after 8 about 3 seconds are left here; with --exit-after 3 the
    // difference is negative and the program ends right after the picture.
    await Wait.RealSeconds(Math.Max(0, seconds - Clock.Now));
    Application.Quit();
}
