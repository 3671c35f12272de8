namespace Game.Tools;

/// <summary>What floats over every screen: the way into the menu, the language, and the log console.</summary>
public sealed class FloatingTools : Component
{
    /// <summary>Above all that the game shows, under the phone's own dialogs.</summary>
    internal const int Order = 950;

    DebugPageView view = null!;

    public static FloatingTools Create(DebugPageView view)
    {
        var layer = PhoneLook.Layer("Tools", Order);
        var tools = layer.Add<FloatingTools>(added => added.view = view);
        DebugConsole.Create(layer);
        return tools;
    }

    protected override void OnCreate()
    {
        var menu = DebugMover.Create(Object, "Menu", new(120), new(500, 300), Open);
        Build.Picture(menu.Object, "i-gear").At(0, 0, 68, 68, Alignment.MiddleCenter);
        // It would only be in the way of what it has opened.
        var place = menu.Object.Add<CanvasGroup>();
        view.OnBeforeOpen += () => Show(false);
        view.OnBeforeClose += () => Show(true);
        var language = DebugMover.Create(Object, "Language", new(520, 120), new(-200, 600), Open);
        GamesDebugLanguage.Create(language.Object);
        language.Object.IsActive = false;
        this.Listen<ShowDebugMover>(message => (message.MoverType == DebugMoverType.Debug ? menu : language).Object.IsActive = true);

        static void Open() => Mediator.Raise(new ShowDebugPage());

        void Show(bool isSeen) => (place.Alpha, place.BlocksTouches) = (isSeen ? 1 : 0, isSeen);
    }
}
