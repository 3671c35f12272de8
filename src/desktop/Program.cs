using System.Numerics;
using Desktop;
using Engine;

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
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "jentri", options.Profile);
Application.DataFolder = folder;
Application.CacheFolder = Path.Combine(folder, "cache");
Application.ScreenSize = new Vector2(options.Width, options.Height);
Directory.CreateDirectory(Application.CacheFolder);
Preferences.Open(Path.Combine(folder, "preferences.json"));

Loop.Post(() => Watch(options).Forget());
if (options.Headless) Loop.RunHeadless();
else Loop.Run("Jentri", options.Width, options.Height);
Preferences.Save();
return 0;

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

    if (options.ExitAfter is not { } seconds) return;
    await Wait.RealSeconds(Math.Max(0, seconds - Clock.Now));
    Application.Quit();
}
