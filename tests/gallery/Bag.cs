/// <summary>What the player owns.</summary>
static class Bag
{
    /// <summary>
    /// All that a new player has: items that are there but still locked.
    /// </summary>
    public static void LevelOne(SceneObject page) => Open(page, backEnd => backEnd.Inventory(
        SampleBackEnd.Item("EXTRA_GRAB", "Extra grab", "One grab more in this match", "extra-grab", 2, "locked"),
        SampleBackEnd.Item("FREEZE", "Freeze", "Covers the other screens with ice", "freeze", 2, "locked"),
        SampleBackEnd.Item("INK_SPLASH", "Ink splash", "Covers the other screens with ink", "ink", 2, "locked")));

    /// <summary>
    /// One item for each way to draw a tile: few, many, none left, locked and coming soon. The one
    /// without any left also has no name, so the page shows what stands in for it.
    /// </summary>
    public static void AllStates(SceneObject page) => Open(page, backEnd => backEnd.Inventory(
        SampleBackEnd.Item("EXTRA_GRAB", "Extra grab", "One grab more in this match", "extra-grab", 3),
        SampleBackEnd.Item("NEXT_GRAB_MULTIPLIER", "Double grab", "Your next grab counts twice", "double-grab", 12),
        SampleBackEnd.Item("TIME_OFF", null, "Ten seconds more for everyone", "time-off", 0),
        SampleBackEnd.Item("FREEZE", "Freeze", "Covers the other screens with ice", "freeze", 2, "locked"),
        SampleBackEnd.Item("INK_SPLASH", "Ink splash", "Covers the other screens with ink", "ink", 1, "comingSoon")));

    /// <summary>
    /// An answer without items, unlike the next page, where no answer comes.
    /// </summary>
    public static void Empty(SceneObject page) => Open(page, backEnd => backEnd.Inventory());

    /// <summary>
    /// The request stays open, which holds the screen in its waiting state for as long as the page
    /// is shown.
    /// </summary>
    public static void Waiting(SceneObject page) => Open(page, backEnd => backEnd.Hangs("GET /api/player/items"));

    public static void Unreachable(SceneObject page)
    {
        Open(page, backEnd => backEnd.Refuses("GET /api/player/items", ApplicationErrorType.Unknown));
        // The refusal brings up a message over the bag. It is closed after a second to show what
        // the bag itself looks like then, and without such a panel this line throws.
        Tween.After(1, () => Scene.FindFirst<InfoPanelView>()!.Close());
    }

    /// <summary>
    /// The back end is prepared before the message is posted, so the first request of the bag
    /// already meets the changed answer.
    /// </summary>
    static void Open(SceneObject page, Action<SampleBackEnd> change)
    {
        change(page.Add<SampleApp>().BackEnd);
        Loop.Post(() => Mediator.Raise(new OpenInventory()));
    }
}
