/*
 * Stands in for a web browser without a network: opening gives a page that paints a fixed text and
 * writes most calls made to it in a list. The browser keeps its pages, the addresses sent
 * elsewhere and a count of users, all open to inspection. Callers subscribe to a page's events
 * first and then call Load, which raises Painted with a drawn picture. Go, Post and Crash raise
 * the events that a real page would raise by itself.
 */
using SkiaSharp;

/// <summary>Shows the same terms whatever the address, as soon as a page is loaded.</summary>
sealed class SampleBrowser : IWebBrowser
{
    public bool IsThere { get; set; } = true;

    public bool IsThereElsewhere { get; set; } = true;

    /// <summary>Who wants it to stay ready.</summary>
    public int Users { get; private set; }

    /// <summary>What the next pages do instead of opening.</summary>
    public Func<Task>? Opening { get; set; }

    /// <summary>Pages that load show nothing.</summary>
    public bool IsBlank { get; set; }

    public List<SamplePage> Pages { get; } = [];

    public List<string> OpenedElsewhere { get; } = [];

    /// <summary>
    /// Each call adds one user, and disposing the handle takes one off, so every handle must be
    /// disposed exactly once for the count to return to zero.
    /// </summary>
    public IDisposable KeepReady()
    {
        Users++;
        return new Use(this);
    }

    public async Task<IWebPage?> OpenAsync(Vector2 size, bool mayUseCamera)
    {
        // Runs before IsThere and IsBlank are read, so a pending task holds the page back and both
        // can still change meanwhile. If it throws, no page is added.
        if (Opening is not null)
            await Opening();
        if (!IsThere)
            return null;
        // IsBlank is handed over here, so changing it later affects only pages opened afterwards.
        Pages.Add(new SamplePage(size, mayUseCamera, IsBlank));
        return Pages[^1];
    }

    public Task<bool> OpenElsewhereAsync(string url)
    {
        // The address is recorded even when the answer is false.
        OpenedElsewhere.Add(url);
        return Task.FromResult(IsThereElsewhere);
    }

    sealed class Use(SampleBrowser browser) : IDisposable
    {
        public void Dispose() => browser.Users--;
    }
}

sealed class SamplePage(Vector2 size, bool mayUseCamera, bool isBlank) : IWebPage
{
    const string Terms = """
        # Terms of Service
        In force since 1 December 2026
        ## 1. Who can play
        You must be 18 or older and live in a place where
        games of skill for money are allowed. We ask for
        proof before the first withdrawal.
        ## 2. How a match works
        Two or three players steer real claw machines at
        the same time. Each has the same number of grabs
        and the same time. The highest score wins the prize
        shown before the match.
        ## 3. Entry and prize
        The entry is taken when all players have been found.
        If a match cannot take place, the entry comes back to
        your balance by itself.
        """;

    public event Action<Texture>? Painted;

    public event Action<string>? Moved;

    public event Action<string>? Posted;

    public event Action? Crashed;

    public Func<string, bool, Task<bool>>? Asks { get; set; }

    public bool CanGoBack { get; private set; }

    public bool CanGoForward => false;

    public bool MayUseCamera => mayUseCamera;

    public bool IsClosed { get; private set; }

    /// <summary>What it was told, the newest last.</summary>
    public List<string> Heard { get; } = [];

    public void Load(string url, IReadOnlyList<string> scripts)
    {
        Heard.Add($"load {url}");
        // Without a subscriber nothing is drawn, because the argument is only evaluated when
        // Painted has a handler.
        if (!isBlank)
            Painted?.Invoke(Paint());
    }

    public void Go(string url)
    {
        // Set before Moved is raised, so a handler that reads it already sees true. GoBack only
        // records the call and leaves it true.
        CanGoBack = true;
        Moved?.Invoke(url);
    }

    public void Post(string text) => Posted?.Invoke(text);

    public void Crash() => Crashed?.Invoke();

    /// <summary>
    /// Only records the new size; a later Load still paints at the size the page was opened with.
    /// </summary>
    public void Resize(Vector2 size) => Heard.Add($"resize {size.X} x {size.Y}");

    public void GoBack() => Heard.Add("back");

    public void GoForward() => Heard.Add("forward");

    /// <summary>
    /// Hands the script back as its own result, so a caller can see exactly what was run.
    /// </summary>
    public Task<string> RunAsync(string script) => Task.FromResult(script);

    public Task<string> GetSelectionAsync() => Task.FromResult("selected");

    /// <summary>
    /// Coordinates are rounded to whole numbers, so 12.6 and 40.2 are heard as "press 13 40".
    /// </summary>
    public void Press(Vector2 place) => Heard.Add($"press {place.X:0} {place.Y:0}");

    public void Move(Vector2 place) => Heard.Add($"move {place.X:0} {place.Y:0}");

    public void Release() => Heard.Add("release");

    public void Scroll(Vector2 place, Vector2 turn) => Heard.Add($"scroll {turn.Y}");

    public void Type(string text) => Heard.Add($"type {text}");

    public void Paste(string text) => Heard.Add($"paste {text}");

    public void Press(KeyPress press) => Heard.Add($"key {press.Key}");

    public void Dispose() => IsClosed = true;

    /// <summary>
    /// Draws the terms from top to bottom, one row per line of the constant, without wrapping.
    /// Fractions of a pixel are cut off, so both sides need a size of at least 1.
    /// </summary>
    Texture Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(new SKColor(0xFFF6F2FF));
        // All measures are for a width of 1080 and scale with it. At 1080 the title's baseline is
        // 60 + 50 = 110 and the next line's 110 + 57 = 167; at 540 they are 55 and 83.5.
        var unit = size.X / 1080;
        var y = 60 * unit;
        foreach (var line in Terms.Split('\n'))
        {
            // The number of leading # signs picks font, size and spacing: 1 is the title, 2 a
            // section, 0 plain text.
            var level = line.TakeWhile(c => c == '#').Count();
            using var typeface = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", level > 0 ? "Roboto-Bold.ttf" : "Roboto-Medium.ttf"));
            using var font = new SKFont(typeface, level switch { 1 => 64, 2 => 44, _ => 38 } * unit);
            using var ink = new SKPaint { Color = new SKColor(0xFF2B2345), IsAntialias = true };
            y += (level switch { 1 => 50, 2 => 96, _ => 57 }) * unit;
            surface.Canvas.DrawText(line.TrimStart('#', ' '), 64 * unit, y, SKTextAlign.Left, font, ink);
        }

        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return Texture.Decode(png.ToArray())!;
    }
}
