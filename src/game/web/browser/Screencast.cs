using PuppeteerSharp;

namespace Game.Web.Browser;

/// <summary>The pictures of a tab: small and quick ones while much moves, a sharp one as soon as it rests. A tab that rests sends none.</summary>
sealed class Screencast : IDisposable
{
    const int QuickWidth = 540, QuickQuality = 60, SharpQuality = 92;

    // Three pictures within this time are a movement, none for that long is rest.
    const int MovementMilliseconds = 500, RestMilliseconds = 200;

    readonly Lock gate = new();
    readonly ICDPSession tab;
    readonly TabLine line;
    readonly Action<Texture> painted;
    readonly Timer rest;
    long begunAt, lastAt, beforeLastAt;
    bool isQuick, isRunning;

    /// <param name="painted">Called on another thread than the loop's.</param>
    public Screencast(ICDPSession tab, TabLine line, Action<Texture> painted)
    {
        (this.tab, this.line, this.painted) = (tab, line, painted);
        rest = new Timer(_ => Show(quick: false));
        tab.MessageReceived += OnMessage;
    }

    public void Start()
    {
        lock (gate)
        {
            if (isRunning)
                return;
            isRunning = true;
            Begin();
        }
    }

    public void Stop()
    {
        lock (gate)
        {
            if (!isRunning)
                return;
            isRunning = false;
            line.Send("Page.stopScreencast");
        }
    }

    public void Dispose()
    {
        tab.MessageReceived -= OnMessage;
        rest.Dispose();
    }

    void OnMessage(object? sender, MessageEventArgs e)
    {
        if (e.MessageID != "Page.screencastFrame")
            return;
        // The next one may be painted while this one is decoded.
        line.Send("Page.screencastFrameAck", new { sessionId = e.MessageData.GetProperty("sessionId").GetInt32() });
        var now = Environment.TickCount64;
        if (now - beforeLastAt < MovementMilliseconds)
            Show(quick: true);
        // Every beginning brings a few pictures of what has not moved.
        if (now - begunAt > MovementMilliseconds)
            (lastAt, beforeLastAt) = (now, lastAt);
        if (isQuick)
            rest.Change(RestMilliseconds, Timeout.Infinite);
        if (Texture.Decode(e.MessageData.GetProperty("data").GetBytesFromBase64()) is { } picture)
            painted(picture);
    }

    void Show(bool quick)
    {
        lock (gate)
        {
            if (isQuick == quick || !isRunning)
                return;
            (isQuick, lastAt, beforeLastAt) = (quick, 0, 0);
            line.Send("Page.stopScreencast");
            Begin();
        }
    }

    void Begin()
    {
        begunAt = Environment.TickCount64;
        line.Send("Page.startScreencast", isQuick
            ? new { format = "jpeg", quality = QuickQuality, maxWidth = QuickWidth, maxHeight = QuickWidth * 4 }
            : new { format = "jpeg", quality = SharpQuality, maxWidth = 10000, maxHeight = 10000 });
    }
}
