using System.Runtime.InteropServices;
using Desktop;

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

var folder = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "jentri", "profiles", options.Profile);
Application.Version = typeof(Program).Assembly.GetName().Version!.ToString(3);
Application.DataFolder = folder;
Application.ScreenSize = new Vector2(options.Width, options.Height);
Directory.CreateDirectory(folder);
Preferences.Open(Path.Combine(folder, "preferences.json"));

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
    return 0;
}
catch (InvalidOperationException e) when (Clock.Frame == 0)
{
    Console.Error.WriteLine($"{e.Message}. Without a screen there is --headless.");
    return 1;
}

static void End(PosixSignalContext signal)
{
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
        if (await practice is { } found)
            AppDeclinationManager.UseBackEnd(found.Address, found.VideoToken);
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
        File.WriteAllBytes(file, picture.EncodePng());
        Console.WriteLine($"Saved {file}");
    }

    if (options.ExitAfter is not { } seconds)
        return;
    await Wait.RealSeconds(Math.Max(0, seconds - Clock.Now));
    Application.Quit();
}
