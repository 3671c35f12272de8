/// <summary>Gifts and packs that are there for a while only.</summary>
static class Offers
{
    /// <summary>
    /// Shared by Pack, which shows these three, and ManyThings, which adds two more to make five.
    /// </summary>
    static readonly (string, int)[] pack = [("CASH", 500), ("GEMS", 40000), ("TIME_OFF", 2)];

    public static void Gift(SceneObject page) => PopUp(page, SampleBackEnd.Offer("gift", "Week of gifts", "gift", day: 2, popsUp: true, items: ("FREEZE", 1)));

    public static void Pack(SceneObject page) => PopUp(page, SampleBackEnd.Offer("weekend", "Weekend pack", "crown", 500, colors: "gold", popsUp: true, items: pack));

    public static void ManyThings(SceneObject page) =>
        PopUp(page, SampleBackEnd.Offer("box", "Everything at once", "crown", 1999, colors: "blue", popsUp: true, items: [.. pack, ("FREEZE", 3), ("INK_SPLASH", 3)]));

    public static void Taken(SceneObject page)
    {
        // The back end reports the offer as claimed from the start and it is not told to pop up,
        // so it takes the tap on its bubble to open it.
        var offer = SampleBackEnd.Offer("gift", "Week of gifts", "gift", colors: "green", day: 2, status: "Claimed", items: ("FREEZE", 1));
        PopUp(page, offer);
        Tween.After(1.5f, () => TestInput.Tap(Scene.FindFirst<ClaimableOfferBubble>()!.Object.Get<Button>()!));
    }

    /// <summary>
    /// The times cover the range a bubble has to show: 146 hours are over six days, while 0.0005
    /// are 1.8 seconds, which are over before a picture at 3 seconds.
    /// </summary>
    public static void SixBubbles(SceneObject page) => PopUp(page,
        SampleBackEnd.Offer("gift", "", "gift", hours: 5.7),
        SampleBackEnd.Offer("weekend", "", "crown", 500),
        SampleBackEnd.Offer("thanks", "", "trophy", hours: 0.22),
        SampleBackEnd.Offer("rain", "", "gem", 300, hours: 0.0005),
        SampleBackEnd.Offer("box", "", "extra-grab", 300, hours: 146),
        SampleBackEnd.Offer("night", "", "time-off", 300, hours: 146));

    static void PopUp(SceneObject page, params object[] offers)
    {
        HomeScreen.Arena(page, ArenaLayout.Card);
        // Follows Arena, which adds the app that is looked up here, and still comes before the
        // posted messages open the menu.
        page.InChildren<SampleApp>()!.BackEnd.Offers(offers);
    }
}
