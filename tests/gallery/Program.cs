using System.Numerics;
using Engine;

// Draws the pages whose name contains the argument, each in all its states, into build/gallery/NAME-STATE.png.
// With --time it measures how long drawing takes instead.
if (args is ["--time"]) return Timing.Run();
var wanted = args.FirstOrDefault() ?? "";
var folder = Directory.CreateDirectory("build/gallery").FullName;
EngineLog.Received += (message, stack, type) => Console.WriteLine($"{type}: {message} {stack}");
var drawn = 0;
foreach (var page in Pages.All.Where(p => p.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase)))
{
    foreach (var (state, build) in page.States)
    {
        Application.ScreenSize = new Vector2(Canvas.ReferenceWidth, Canvas.ReferenceHeight);
        Page.Show(page.Name, build);
        // Long enough for everything to come to rest, and for a caret to be seen.
        for (var i = 0; i < 130; i++) Loop.Step();
        var file = Path.Combine(folder, $"{page.Name}-{state}.png");
        using var picture = Application.Capture((int)Canvas.ReferenceWidth, (int)Canvas.ReferenceHeight);
        File.WriteAllBytes(file, picture.EncodePng());
        Console.WriteLine(file);
        Loop.Reset();
        drawn++;
    }
}

if (drawn == 0) Console.WriteLine($"No page is called {wanted}. There are: {string.Join(", ", Pages.All.Select(p => p.Name))}");
return drawn > 0 ? 0 : 1;
