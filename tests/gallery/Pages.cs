/// <summary>Everything that the gallery draws. A new screen is one more line here.</summary>
static class Pages
{
    /// <summary>
    /// Each entry gives a page's name and, for each state, a name with the action that builds it on
    /// an empty canvas. The table only holds these actions: nothing is drawn until one is called. A
    /// method that takes just the page is named directly; one that needs more is wrapped, as with
    /// the splash, whose sample values stand here. No entry sets Frames, so each page gets the 180
    /// of FramesToRest, and delays inside the states have to fit into these three seconds.
    /// </summary>
    public static readonly Page[] All =
    [
        new("controls", ("all", Controls.Build)),
        new("type", ("all", ColoursAndType.Build)),
        new("art", ("all", Art.Build)),
        new("home", ("cards", Home.Build)),
        new("home-screen", ("arena", HomeScreen.Arena), ("offers", HomeScreen.Offers), ("shop", HomeScreen.Shop), ("journey", HomeScreen.Journey), ("cash-bubble", HomeScreen.CashBubble)),
        new("dialog",
            ("question", Dialogs.Question),
            ("question-yes-is-gold", Dialogs.OtherWayRound),
            ("info", Dialogs.Info),
            ("info-long", Dialogs.LongInfo),
            ("confirmation", Dialogs.Confirmation)),
        new("maintenance", ("with-an-end", Maintenance.WithAnEnd), ("short", Maintenance.Short)),
        new("machine",
            ("playing", Machine.Playing),
            ("video-loading", Machine.Loading),
            ("video-lost", Machine.Lost),
            ("last-seconds", Machine.LastSeconds),
            ("dropping", Machine.Dropping),
            ("out-of-grabs", Machine.OutOfGrabs),
            ("time-up", Machine.TimeUp),
            ("opponent", Machine.Opponent),
            ("settings", Machine.Settings),
            ("two-players", Machine.Two)),
        new("prize-reveal", ("plain", Machine.Prize)),
        new("spinner", ("over-a-screen", Dialogs.Spinner)),
        new("splash",
            ("loading", p => Splash.Loading(p, 68)),
            ("sign-in", p => Splash.Form(p, false)),
            ("signing-in", p => Splash.Form(p, true)),
            ("nickname", p => Splash.Nickname(p, "PixelFox", null)),
            ("nickname-error", p => Splash.Nickname(p, "Px", "Use 4 to 12 characters."))),
    ];
}
