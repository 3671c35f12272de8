/// <summary>Web pages inside the game, over the settings, and the card that stands there while one is open beside it.</summary>
static class WebPages
{
    public static void Page(SceneObject page) => Open(page);

    public static void GoneOn(SceneObject page)
    {
        var app = Open(page);
        Tween.After(2.2f, () => app.Browser.Pages[0].Go("http://practice.example:5480/cash-out"));
    }

    public static void Loading(SceneObject page) => Open(page).Browser.IsBlank = true;

    public static void Elsewhere(SceneObject page)
    {
        var app = Open(page);
        app.Browser.IsThere = false;
    }

    public static void Beside(SceneObject page)
    {
        Settings.Usual(page);
        Tween.After(1.4f, () => BackToGameCard.Show(() => { }));
    }

    static SampleApp Open(SceneObject page)
    {
        Settings.Usual(page);
        Tween.After(1.4f, () => Mediator.Raise(new OpenWebViewPanel("https://jentri.example/terms", PushMode.InFront)));
        return page.Get<SampleApp>()!;
    }
}
