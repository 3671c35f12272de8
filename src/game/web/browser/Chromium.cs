using PuppeteerSharp;

namespace Game.Web.Browser;

/// <summary>The browser that this machine has: Chromium or one of its family.</summary>
static class Chromium
{
    // Browsers that came as a snap: they may write neither into hidden folders nor into others' temporary ones.
    const string Snaps = "/snap/bin";

    // tools/setup.sh knows them too.
    static readonly string[] Commands = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "microsoft-edge", "brave-browser"];

    // Where it is when it is no command.
    static readonly string[] Places =
    [
        "/Applications/Chromium.app/Contents/MacOS/Chromium",
        "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
        "/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge",
        @"C:\Program Files\Google\Chrome\Application\chrome.exe",
        @"C:\Program Files (x86)\Microsoft\Edge\Application\msedge.exe",
    ];

    static int folders;

    /// <summary>Null where there is none.</summary>
    public static string? Program { get; set; } = Find();

    static string Folder => Path.GetDirectoryName(Program) == Snaps
        ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "snap", Path.GetFileName(Program)!, "common/jentri", Path.GetFileName(Application.DataFolder))
        : Path.Combine(Application.DataFolder, "web");

    /// <summary>
    /// Starts it through a pipe: nobody else on the machine can steer it, and it ends with the game, however that ends.
    /// Its arguments pass a shell, so nothing from outside may be among them. Off the loop.
    /// </summary>
    public static async Task<IBrowser> StartAsync(bool hasWindow, params string[] arguments)
    {
        var number = Interlocked.Increment(ref folders);
        if (number == 1)
            Delete(Folder);
        // Two of them cannot share one folder, and one that was killed may keep its own for a while.
        var folder = Path.Combine(Folder, $"{Environment.ProcessId}-{number}");
        // Else it offers to translate each page that is in the language of the game but not in its own.
        await File.WriteAllTextAsync(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "Default")).FullName, "Preferences"), """{"translate": {"enabled": false}}""");
        var launcher = new Launcher();
        var starting = launcher.LaunchAsync(new LaunchOptions
        {
            ExecutablePath = Program,
            Pipe = true,
            Headless = !hasWindow,
            UserDataDir = folder,
            DefaultViewport = null,
            // Else the window says that software controls it, or warns of a flag.
            IgnoredDefaultArgs = ["--enable-automation", "--enable-blink-features=IdleDetection"],
            // The sandbox does not work for root.
            Args = [.. arguments, .. Environment.UserName == "root" ? new[] { "--no-sandbox", "--test-type" } : []],
        });
        // The library may miss the end of one that ends at once, and wait for it for minutes.
        if (await Task.WhenAny(starting, launcher.Process.WaitForExitAsync(null)) != starting)
        {
            starting.Ignore();
            throw new InvalidOperationException("It ended at once.");
        }

        var browser = await starting;
        browser.Closed += (_, _) => Delete(folder);
        return browser;
    }

    static string? Find()
    {
        string[] folders = [.. (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator), Snaps];
        return Commands.SelectMany(command => folders.Select(folder => Path.Combine(folder, command))).Concat(Places).FirstOrDefault(File.Exists);
    }

    static void Delete(string folder)
    {
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody still writes there; the next start of the game tries again.
        }
    }
}
