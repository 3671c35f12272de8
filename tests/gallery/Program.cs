// Draws the pages whose name contains the argument, each in all its states, into build/gallery/NAME-STATE.png.
// With --film and a number of seconds it draws a sheet of moments instead; with --time it measures how long drawing takes.
if (args is ["--time"]) return Timing.Run();
var wanted = args.FirstOrDefault() ?? "";
var seconds = args is [_, "--film", var length] ? double.Parse(length) : 0;
var folder = Directory.CreateDirectory("build/gallery").FullName;
Debug.Init();
FenloLib.CustomLogger.CustomLoggerFactory.ChangeLogLevelForLogger(Debug.Name, FenloLib.CustomLogger.LogLevel.Error);
var drawn = 0;
foreach (var page in Pages.All.Where(p => p.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase)))
{
    foreach (var (state, build) in page.States)
    {
        Application.ScreenSize = new Vector2(Canvas.ReferenceWidth, Canvas.ReferenceHeight);
        Page.Show(page.Name, build);
        if (seconds > 0)
        {
            Save("film.png", Film.Shoot(seconds));
            continue;
        }

        // Long enough for everything to come to rest, and for a caret to be seen.
        for (var i = 0; i < page.Frames; i++)
            Loop.Step();
        using var picture = Application.Capture((int)Canvas.ReferenceWidth, (int)Canvas.ReferenceHeight);
        Save("png", picture.EncodePng());

        void Save(string ending, byte[] png)
        {
            var file = Path.Combine(folder, $"{page.Name}-{state}.{ending}");
            File.WriteAllBytes(file, png);
            Console.WriteLine(file);
            Loop.Reset();
            Mediator.Reset();
            PhoneDialog.Reset();
            drawn++;
        }
    }
}

if (drawn == 0) Console.WriteLine($"No page is called {wanted}. There are: {string.Join(", ", Pages.All.Select(p => p.Name))}");
return drawn > 0 ? 0 : 1;
