using Engine;
using Game.Content;
using Game.Profile;

namespace Game.Ui;

/// <summary>Shows the selected language, and opens the choice of languages.</summary>
public sealed class LanguageCountrySettingsChanger : Component
{
    public Button LanguageButton { get; set; } = null!;

    public Label LanguageText { get; set; } = null!;

    protected override void OnCreate()
    {
        LanguageButton.Clicked += () => Mediator.Raise(new OpenLanguageSelection());
        Mediator.Subscribe<LocalizationChanged>(OnLocalizationChanged);
    }

    protected override void OnEnable() => UpdateLanguageText();

    protected override void OnDestroy() => Mediator.UnSubscribe<LocalizationChanged>(OnLocalizationChanged);

    void OnLocalizationChanged(LocalizationChanged message) => UpdateLanguageText();

    void UpdateLanguageText() => LanguageText.Text = StringDatabase.Instance.SelectedLocale.GetDisplayName();
}
