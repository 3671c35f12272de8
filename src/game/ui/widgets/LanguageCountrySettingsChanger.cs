/*
 * A click only raises the request to open the choice. The label is read anew from the selected
 * locale on enabling and on each LocalizationChanged, so it needs no copy of the language.
 */
namespace Game.Ui;

/// <summary>Shows the selected language, and opens the choice of languages.</summary>
public sealed class LanguageCountrySettingsChanger : Component
{
    public Button LanguageButton { get; set; } = null!;

    public Label LanguageText { get; set; } = null!;

    protected override void OnCreate()
    {
        LanguageButton.Clicked += () => Mediator.Raise(new OpenLanguageSelection());
        this.Listen<LocalizationChanged>(_ => UpdateLanguageText());
    }

    protected override void OnEnable() => UpdateLanguageText();

    void UpdateLanguageText() => LanguageText.Text = StringDatabase.Instance.SelectedLocale.GetDisplayName();
}
