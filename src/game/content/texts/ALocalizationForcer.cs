/*
 * Looks up the text for the last key and values given to Show, and does so again on each change of
 * the string database between OnCreate and OnDestroy, then hands the result to the subclass
 * through SetText.
 */
namespace Game.Content;

/// <summary>Keeps one text of the app on its object, in whatever language is selected.</summary>
public abstract class ALocalizationForcer : Component
{
    string key = "";
    object?[] values = [];

    public void Show(string key, params object?[] values)
    {
        (this.key, this.values) = (key, values);
        UpdateLabel();
    }

    protected abstract void SetText(string text);

    protected override void OnCreate()
    {
        StringDatabase.Instance.Changed += UpdateLabel;
        UpdateLabel();
    }

    protected override void OnDestroy() => StringDatabase.Instance.Changed -= UpdateLabel;

    void UpdateLabel()
    {
        var text = LocalizationService.Get(key, values);
        // A missing text is logged and still shown.
        if (text.Contains(StringDatabase.MissingText, StringComparison.Ordinal))
            Debug.LogError(text);
        SetText(text);
    }
}
