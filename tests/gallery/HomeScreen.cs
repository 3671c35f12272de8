/*
 * Shows the app's real panels by running a SampleApp with a sample back end inside the page. Arena
 * stores the wanted layout and calls Open, which adds the app and posts the messages that bring up
 * the panel. The states build on this: some add offers, others use After to send input or a
 * message once the screen has had time to stand. Offers looks for the app among the page's
 * children, so it has to follow a call that has added it.
 */
using Autofac;

/// <summary>The app's home screen at each of its panels, with a sample player and sample games.</summary>
static class HomeScreen
{
    public static void Cards(SceneObject page) => Arena(page, ArenaLayout.Card);

    public static void CardsWithOffers(SceneObject page)
    {
        Cards(page);
        // The second of four games, with something on offer.
        Offers(page);
        After(1.6f, () => TestInput.Wheel(Application.ScreenSize / 2, new(0, -1)));
    }

    public static void GridWithOffers(SceneObject page)
    {
        Arena(page, ArenaLayout.Grid);
        Offers(page);
    }

    public static void Grid(SceneObject page) => Arena(page, ArenaLayout.Grid);

    public static void GridScrolled(SceneObject page)
    {
        Arena(page, ArenaLayout.Grid, games: 8);
        After(1.6f, () => TestInput.Wheel(Application.ScreenSize / 2, new(0, -2)));
    }

    public static void GemsWithOffers(SceneObject page)
    {
        Cards(page);
        Offers(page);
        // The tabs are looked up when the time has come, not when the page is built, since the
        // panel is opened only later. Index 1 is the second tab.
        After(1.6f, () => TestInput.Tap(Scene.FindFirst<Tabs>()!.All[1].Button));
    }

    public static void SmallGems(SceneObject page)
    {
        Grid(page);
        After(1.6f, () => TestInput.Tap(Scene.FindFirst<Tabs>()!.All[1].Button));
    }

    public static void OneCard(SceneObject page) => Arena(page, ArenaLayout.Card, 1, ping: 300);

    public static void NoGames(SceneObject page) => Arena(page, ArenaLayout.Card, 0, ping: 2000);

    public static void Journey(SceneObject page) => Open(page, typeof(JourneySubPanel));

    public static void CashBubble(SceneObject page)
    {
        Cards(page);
        After(1, () => Mediator.Raise(new DisplayCashHeaderBubble()));
    }

    public static void Points(SceneObject page)
    {
        Cards(page);
        // The values are those a new GameModel starts with, not those of a sample game.
        After(1, () => Mediator.Raise(new OpenPointsInfo(PushMode.InFront, new GameModel().BallValues)));
    }

    public static void PoorLine(SceneObject page)
    {
        Cards(page);
        // Goes from the popup up to its canvas, on to that canvas's scene and to the SampleApp
        // there, whose container yields the controller. Nothing waits for the task it returns.
        After(1, () => Scene.FindFirst<ConnectionIssuePopup>()!.Object.InParents<Canvas>()!.Object.Scene!.First<SampleApp>()!.Container.Resolve<IConnectionIssueController>()
            .ShowPoorConnectionAndWait().Forget());
    }

    /// <summary>The screen with this many games, for the clock.</summary>
    public static void Arena(SceneObject page, ArenaLayout layout, int games = 4, int ping = 20)
    {
        // Written before the panel is opened and on each call, so a layout that an earlier page
        // has stored does not carry over.
        Preferences.Set("Arena.Layout", (int)layout);
        Open(page, typeof(ArenaSubPanel), games, ping);
    }

    static void Open(SceneObject page, Type panel, int games = 4, int ping = 20)
    {
        page.Add<SampleApp>(app =>
        {
            app.BackEnd.Games(games);
            app.Ping = ping;
        });
        // Posted, so that a state can still call Offers after Arena has returned and have the
        // offers in place before the panel opens.
        Loop.Post(() =>
        {
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, panel));
            Mediator.Raise(new TrophyRoadClaimableChanged(true));
        });
    }

    /// <summary>
    /// Hours may be fractions: 5.7 is 5 h 42 min, 0.22 is about 13 minutes and 146 is 6 days and 2
    /// hours. The weekend pack is given none.
    /// </summary>
    static void Offers(SceneObject page) => page.InChildren<SampleApp>()!.BackEnd.Offers(
        SampleBackEnd.Offer("gift", "Free gems", "gift", hours: 5.7),
        SampleBackEnd.Offer("weekend", "Weekend pack", "crown", 500),
        SampleBackEnd.Offer("thanks", "Thank you", "trophy", hours: 0.22),
        SampleBackEnd.Offer("rain", "Gem rain", "gem", 300, hours: 146));

    static void After(float seconds, Action action) => Tween.After(seconds, action);
}
