/*
 * Drives pages of a headless browser: pictures come out as textures, while touches, wheel turns
 * and keys go in as browser commands. Each window is a Tab in one list, and the last of them
 * receives input, commands and history steps. Show wires up a window and puts it on top; Leave
 * takes it out and wakes the one below. Events meant for the game pass through the game's loop,
 * where they are dropped once the page is disposed. Load comes after the constructor, which has
 * already prepared the first tab.
 */
using System.Text.Json;
using PuppeteerSharp;

namespace Game.Web.Browser;

/// <summary>A page in a browser without a window, laid out for a phone. A window that the page opens lies over it until one of them closes it.</summary>
sealed class ChromiumPage : IWebPage
{
    /// <summary>The width that pages are laid out for, in their own units.</summary>
    const float LayoutWidth = 400;

    /// <summary>
    /// Page units for one unit of turn.
    /// </summary>
    const float WheelStep = 100;

    const string PostName = "postJsonToGame";

    // The browser would unfold lists in a window of their own, which nobody sees: so they become a part of the page.
    const string OwnScript = $$"""
        var postToGame = text => {{PostName}}(JSON.stringify({ text: String(text) }));
        { const lists = new CSSStyleSheet(); lists.replaceSync('select, ::picker(select) { appearance: base-select }'); document.adoptedStyleSheets.push(lists); }
        """;

    readonly IBrowser browser;
    readonly string screenId;
    readonly Action closed;

    // The last one is seen.
    readonly List<Tab> tabs = [];

    /// <summary>
    /// Kept from Load, because windows that open later need them too.
    /// </summary>
    IReadOnlyList<string> scripts = [];
    Vector2 size;
    bool isDisposed;

    // Keys go one after the other.
    Task typing = Task.CompletedTask;

    /// <param name="screenId">The browser's name for the screen that it believes in.</param>
    public ChromiumPage(IBrowser browser, IPage page, string screenId, Vector2 size, Action closed)
    {
        (this.browser, this.screenId, this.size, this.closed) = (browser, screenId, size, closed);
        // A browser that goes away ends in Crashed, just as a page error does.
        browser.Disconnected += OnEnd;
        Show(page);
    }

    public event Action<Texture>? Painted;

    public event Action<string>? Moved;

    public event Action<string>? Posted;

    public event Action? Crashed;

    public Func<string, bool, Task<bool>>? Asks { private get; set; }

    /// <summary>
    /// As of the last TellPlaceAsync, which sets both before it raises Moved, so a listener there
    /// reads fresh values.
    /// </summary>
    public bool CanGoBack { get; private set; }

    public bool CanGoForward { get; private set; }

    IPage Page => tabs[^1].Page;

    public void Load(string url, IReadOnlyList<string> scripts)
    {
        this.scripts = scripts;
        // Registered before the navigation, else the first document could start without them.
        AddScripts(scripts);
        Send("Page.navigate", new { url });
    }

    public void Resize(Vector2 size)
    {
        this.size = size;
        Fit();
    }

    public void GoBack() => GoAsync(-1).ForgetWithPage();

    public void GoForward() => GoAsync(1).ForgetWithPage();

    /// <summary>
    /// A string comes back bare and anything else as JSON: 'a' gives a, 1 + 1 gives 2, and no value
    /// gives an empty text.
    /// </summary>
    public async Task<string> RunAsync(string script) => await Page.EvaluateExpressionAsync<JsonElement?>(script) is { } result
        ? result.ValueKind == JsonValueKind.String ? result.GetString()! : result.GetRawText()
        : "";

    public async Task<string> GetSelectionAsync()
    {
        // Keys that are still queued may change the selection, so they go first.
        await typing;
        // What is selected may lie in a frame of another site.
        foreach (var frame in Page.Frames)
            if (await frame.EvaluateExpressionAsync<string>("getSelection().toString()") is { Length: > 0 } text)
                return text;
        return "";
    }

    public void Press(Vector2 place) => Touch("touchStart", ToPage(place));

    public void Move(Vector2 place) => Touch("touchMove", ToPage(place));

    public void Release() => Touch("touchEnd");

    public void Scroll(Vector2 place, Vector2 turn)
    {
        // The vertical turn changes its sign: a turn of 1 upwards becomes a deltaY of -100, which
        // scrolls towards the top.
        var (at, way) = (ToPage(place), turn * WheelStep);
        Send("Input.dispatchMouseEvent", new { type = "mouseWheel", x = at.X, y = at.Y, deltaX = way.X, deltaY = -way.Y });
    }

    public void Type(string text) => Type(page => page.Keyboard.TypeAsync(text));

    public void Paste(string text) => Type(page => page.Keyboard.SendCharacterAsync(text));

    public void Press(KeyPress press) => Type(async page =>
    {
        // Modifiers go down before the key and up after it, so the page sees them held, as in
        // Control and C.
        string[] held = [.. press.Control ? ["Control"] : Array.Empty<string>(), .. press.Shift ? ["Shift"] : Array.Empty<string>()];
        foreach (var key in held)
            await page.Keyboard.DownAsync(key);
        await page.Keyboard.PressAsync(NameOf(press.Key));
        foreach (var key in held)
            await page.Keyboard.UpAsync(key);
    });

    public void Dispose()
    {
        if (isDisposed)
            return;
        // Set before the pages close: their Close events would otherwise run Leave and report a
        // crash.
        isDisposed = true;
        browser.Disconnected -= OnEnd;
        foreach (var tab in tabs)
        {
            tab.Pictures.Dispose();
            tab.Page.CloseAsync().Ignore();
        }

        // Reached once at most, as later calls return above.
        closed();
    }

    void Show(IPage page)
    {
        // A page that is already in the list must not be wired twice, or each of its events would
        // count double.
        if (tabs.Exists(tab => tab.Page == page))
            return;
        var line = new TabLine(page.Client);
        var tab = new Tab(page, line, new Screencast(page.Client, line, OnPainted));
        var isFirst = tabs.Count == 0;
        // Only the window on top sends pictures; the covered one starts again in Leave.
        if (!isFirst)
            tabs[^1].Pictures.Stop();
        // Has to stand before the calls below: Send, AddScripts and Fit talk to the last tab in
        // the list.
        tabs.Add(tab);

        page.Client.MessageReceived += (_, e) => Hear(tab, e);
        // Pictures also start here, for a page that loads without reporting a first contentful
        // paint.
        page.Load += (_, _) => tab.Pictures.Start();
        page.FrameNavigated += (_, e) => HearOf(e.Frame);
        page.FrameNavigatedSameDocument += (_, e) => HearOf(e.Frame);
        page.Dialog += (_, e) => Here(() => AnswerAsync(e.Dialog).ForgetWithPage());
        page.Popup += (_, e) => Here(() => Show(e.PopupPage));
        page.Close += (_, _) => Here(() => Leave(tab));
        page.Error += OnEnd;

        line.UseGameLanguage();
        Send("Runtime.addBinding", new { name = PostName });
        Send("Emulation.setTouchEmulationEnabled", new { enabled = true });
        // Goes in ahead of the scripts from Load, so that postToGame exists when they run.
        AddScripts([OwnScript]);
        Fit();
        if (isFirst)
            return;
        // It has begun to load without us.
        AddScripts(scripts);
        // Registered scripts wait for the next document; this one is there already and gets
        // postToGame directly.
        page.EvaluateExpressionAsync(OwnScript).Ignore();
        tab.Pictures.Start();
        HearOf(page.MainFrame);

        void HearOf(IFrame frame)
        {
            // Frames inside the page also navigate, but only the main one changes the address.
            if (frame.ParentFrame is null)
                Here(() => TellPlaceAsync().ForgetWithPage());
        }
    }

    void Leave(Tab tab)
    {
        tab.Pictures.Dispose();
        if (tabs.Count == 1)
        {
            // It stays the one that the game turns to until it has another page.
            OnEnd(null, EventArgs.Empty);
            return;
        }

        // Asked before the removal, which changes the last tab. If a covered window closes,
        // nothing changes for the player.
        var wasSeen = tab == tabs[^1];
        tabs.Remove(tab);
        if (wasSeen)
        {
            Page.BringToFrontAsync().Ignore();
            // Resize reaches only the window on top, so this one may still have an older size.
            Fit();
            tabs[^1].Pictures.Start();
            TellPlaceAsync().ForgetWithPage();
        }
    }

    /// <summary>
    /// Starts the pictures at the first content and unpacks what OwnScript posts: a JSON object
    /// whose text property is the message.
    /// </summary>
    void Hear(Tab tab, MessageEventArgs e)
    {
        if (e.MessageID == "Page.lifecycleEvent" && e.MessageData.GetProperty("name").GetString() == "firstContentfulPaint")
            tab.Pictures.Start();
        else if (e.MessageID == "Runtime.bindingCalled" && e.MessageData.GetProperty("name").GetString() == PostName)
        {
            // The text is copied out now, because the document is disposed before the posted work
            // runs.
            using var posted = JsonDocument.Parse(e.MessageData.GetProperty("payload").GetString()!);
            var text = posted.RootElement.GetProperty("text").GetString()!;
            Here(() => Posted?.Invoke(text));
        }
    }

    /// <summary>
    /// Hands the picture to the listener on the loop. Where nobody can take it any more, it is
    /// disposed here, or its texture would stay behind.
    /// </summary>
    void OnPainted(Texture picture)
    {
        Loop.Post(() =>
        {
            if (isDisposed || Painted is null)
                picture.Dispose();
            else
                Painted(picture);
        });
        Loop.Wake();
    }

    /// <summary>
    /// Three ends meet here: the browser disconnects, a page reports an error, or the last window
    /// closes.
    /// </summary>
    void OnEnd(object? sender, EventArgs e) => Here(() => Crashed?.Invoke());

    /// <summary>
    /// An alert can only be accepted, while other questions may be refused. A prompt is answered
    /// with its own default text.
    /// </summary>
    async Task AnswerAsync(Dialog dialog)
    {
        // Who leaves a page is not held back by it.
        if (dialog.DialogType == DialogType.BeforeUnload || Asks is null || await Asks(dialog.Message, dialog.DialogType != DialogType.Alert))
            await dialog.Accept(dialog.DefaultValue);
        else
            await dialog.Dismiss();
    }

    async Task TellPlaceAsync()
    {
        var (places, at) = await GetHistoryAsync();
        // Back is possible from a window that lies over another, or to an earlier http entry. With
        // about:blank at 0 and the first site at 1, it is not.
        CanGoBack = tabs.Count > 1 || at > 0 && IsPage(places[at - 1]);
        CanGoForward = at < places.Count - 1;
        // Asked again, because the page may have been disposed during the wait for the history.
        if (!isDisposed && IsPage(places[at]))
            Moved?.Invoke(places[at].GetProperty("url").GetString()!);

        static bool IsPage(JsonElement place) => place.GetProperty("url").GetString()!.StartsWith("http", StringComparison.Ordinal);
    }

    /// <summary>
    /// Steps through the history of the window on top. Going back from its first entry closes it if
    /// another lies below, and its Close event then leads to Leave.
    /// </summary>
    async Task GoAsync(int way)
    {
        var (places, at) = await GetHistoryAsync();
        if (at + way >= 0 && at + way < places.Count && !(way < 0 && at == 0))
            Send("Page.navigateToHistoryEntry", new { entryId = places[at + way].GetProperty("id").GetInt32() });
        else if (way < 0 && tabs.Count > 1)
            await Page.CloseAsync();
    }

    async Task<(IReadOnlyList<JsonElement> Places, int At)> GetHistoryAsync()
    {
        var history = await Page.Client.SendAsync<JsonElement>("Page.getNavigationHistory");
        return ([.. history.GetProperty("entries").EnumerateArray()], history.GetProperty("currentIndex").GetInt32());
    }

    /// <summary>
    /// Keeps the layout 400 units wide whatever the surface measures. A size of 800 by 1501 gives a
    /// scale of 2 and a height of 750.5, rounded up to 751 so that the bottom row is covered.
    /// </summary>
    void Fit()
    {
        var scale = size.X / LayoutWidth;
        Send("Emulation.updateScreen", new { screenId, width = (int)size.X, height = (int)size.Y, devicePixelRatio = scale });
        // 0 takes the screen's own ratio; any other number would leave the pictures coarse.
        Send("Emulation.setDeviceMetricsOverride", new { width = (int)LayoutWidth, height = (int)MathF.Ceiling(size.Y / scale), deviceScaleFactor = 0, mobile = true });
    }

    void AddScripts(IEnumerable<string> scripts)
    {
        foreach (var source in scripts)
            Send("Page.addScriptToEvaluateOnNewDocument", new { source });
    }

    // With the time at which it was: how far a page glides on is reckoned from that, and the browser may hear of it late.
    void Touch(string type, params Vector2[] places) => Send("Input.dispatchTouchEvent", new
    {
        type,
        touchPoints = places.Select(place => new { x = place.X, y = place.Y }),
        timestamp = (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds,
    });

    /// <summary>
    /// The inverse of the scale in Fit: on a surface 800 wide, 200 becomes 100.
    /// </summary>
    Vector2 ToPage(Vector2 place) => place * (LayoutWidth / size.X);

    void Type(Func<IPage, Task> keys)
    {
        // The page is taken now, not when its turn comes, so keys go to the window that was on top
        // when they were typed.
        var (before, page) = (typing, Page);
        typing = Task.Run(async () =>
        {
            // Each task awaits the one before it, which keeps the order without blocking the
            // caller.
            await before;
            try
            {
                await keys(page);
            }
            catch (PuppeteerException)
            {
                // The page has gone while somebody was still typing.
            }
        });
    }

    void Send(string method, object arguments) => tabs[^1].Line.Send(method, arguments);

    /// <summary>
    /// Looks at isDisposed when the work runs, not when it is posted, so work that was waiting
    /// during Dispose is dropped.
    /// </summary>
    void Here(Action work) => Loop.Post(() =>
    {
        if (!isDisposed)
            work();
    });

    /// <summary>
    /// Gives the names that the browser's keyboard knows: Left becomes ArrowLeft, and C becomes c,
    /// as a capital would mean Shift.
    /// </summary>
    static string NameOf(Key key) => key switch
    {
        Key.Return => "Enter",
        Key.Left or Key.Right or Key.Up or Key.Down => $"Arrow{key}",
        Key.A or Key.C or Key.V or Key.X => key.ToString().ToLowerInvariant(),
        _ => key.ToString(),
    };

    sealed record Tab(IPage Page, TabLine Line, Screencast Pictures);
}
