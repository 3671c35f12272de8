/*
 * Lists the available languages in a dialog and marks the selected one. OnReady builds a row for
 * each locale once; later only the marks change. A click just passes the locale to the
 * localization service, and the mark moves when LocalizationChanged comes back and ShowSelected
 * goes through the rows.
 */
namespace Game.Profile;

public readonly record struct OpenLanguageSelection(PushMode PushMode) : IScreenSort;

/// <summary>Lists the app's languages. It stays open: the player sees at once what his choice does.</summary>
public sealed class LanguageSelectionPanel : GenericPopup
{
    [Inject] readonly ILocalizationService localization = null!;

    /// <summary>
    /// The parts of each row that differ with the selection, kept so that ShowSelected need not
    /// look for them.
    /// </summary>
    readonly List<(Locale Locale, Image Ground, Label Name, SceneObject Tick)> items = [];
    SceneObject list = null!;

    public override string BusinessName => "LanguageSelection";

    public static LanguageSelectionPanel Create()
    {
        var panel = New<LanguageSelectionPanel>(PopupKind.Dialog);
        var dialog = DialogPanel.Create(panel);
        dialog.TitleKey = LocKeys.Settings.LanguagePreferences;
        panel.list = Build.Column(dialog.Object, 20).Object;
        dialog.AddClose().Clicked += panel.Close;
        return panel;
    }

    protected override void OnReady()
    {
        foreach (var locale in localization.AvailableLocales)
            AddItem(locale);
        // No change has been reported yet, so the first mark is set by hand.
        ShowSelected();
        OpenOn<OpenLanguageSelection>();
        this.Listen<LocalizationChanged>(_ => ShowSelected());
    }

    void AddItem(Locale locale)
    {
        var item = Build.Group(list, locale.Code).Object;
        item.Add<LayoutElement>(element => element.PreferredSize = new(852, 124));
        var ground = item.Add<Image>();
        item.Add<ButtonSound>();
        item.Add<Button>(button => button.Clicked += () => localization.SelectLocale(locale));
        // The 130 at the right keeps long names off the tick, which takes 34 + 72 = 106.
        var name = Build.Text(item, locale.GetDisplayName(), TextStyles.Black(46), TextAlign.Left).Fill(44, 0, 130);
        items.Add((locale, ground, name, Build.Picture(item, "done").At(34, 0, 72, 72, Alignment.MiddleRight).Object));
    }

    void ShowSelected()
    {
        foreach (var (locale, ground, name, tick) in items)
        {
            // Compared by code, so it does not matter whether both are the same object. Both looks
            // are set in full, since a row can lose the mark as well as gain it.
            var isSelected = locale.Code == localization.SelectedLocale.Code;
            ground.Sprite = isSelected ? Boxes.LitSlot() : Boxes.Slot();
            name.Style = isSelected ? TextStyles.Black(46).Outlined() : TextStyles.Black(46);
            tick.IsActive = isSelected;
        }
    }
}
