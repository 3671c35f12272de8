using Engine;

namespace Game.Content;

/// <summary>Keeps one text of the app on its object, in whatever language is selected.</summary>
public abstract class ALocalizationForcer : Component
{
    /// <summary>The key of the text.</summary>
    public string Key { get; set; } = "";

    protected abstract void SetText(string text);

    protected override void OnCreate()
    {
        StringDatabase.Instance.Changed += UpdateLabel;
        UpdateLabel();
    }

    protected override void OnDestroy() => StringDatabase.Instance.Changed -= UpdateLabel;

    void UpdateLabel()
    {
        var text = StringDatabase.Instance.Get(Key);
        if (text.Contains(StringDatabase.MissingText, StringComparison.Ordinal))
            Debug.LogError(text);
        SetText(text);
    }
}
