/*
 * Sets StringDatabase's SelectedLocale from two arrow buttons. The label is not written by the
 * buttons but on LocalizationChanged, so it also follows a change made elsewhere.
 */
namespace Game.Tools;

/// <summary>Steps through the app's languages. The step is for looking only: at the next start the player's own choice is back.</summary>
public sealed class GamesDebugLanguage : Component
{
    Label languageText = null!;

    public static GamesDebugLanguage Create(SceneObject place) => place.Add<GamesDebugLanguage>(language =>
    {
        language.languageText = ToolLook.Text(place, "", TextAlign.Center).Fill(110, 0, 156);
        ToolLook.Glyph(place, "i-back", () => ChangeLanguage(-1)).At(12, 0, Alignment.MiddleLeft);
        ToolLook.Glyph(place, "i-forward", () => ChangeLanguage(1)).At(56, 0, Alignment.MiddleRight);
    });

    protected override void OnCreate()
    {
        Show();
        this.Listen<LocalizationChanged>(_ => Show());
    }

    static void ChangeLanguage(int step)
    {
        var texts = StringDatabase.Instance;
        var index = texts.AvailableLocales.ToList().IndexOf(texts.SelectedLocale);
        // Adding the count keeps the sum from going below zero: with 3 locales, a step of -1 from
        // index 0 gives (0 - 1 + 3) % 3 = 2, the last one. A locale missing from the list counts
        // as index 0.
        texts.SelectedLocale = texts.AvailableLocales[(Math.Max(0, index) + step + texts.AvailableLocales.Count) % texts.AvailableLocales.Count];
    }

    void Show() => languageText.Text = $"Language: {StringDatabase.Instance.SelectedLocale.Code}";
}
