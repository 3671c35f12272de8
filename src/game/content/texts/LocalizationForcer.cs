using Engine;

namespace Game.Content;

/// <summary>Keeps a text of the app on its object's label.</summary>
public sealed class LocalizationForcer : ALocalizationForcer
{
    protected override void SetText(string text) => Object.Get<Label>()!.Text = text;
}

public static class LocalizedLabels
{
    /// <summary>Shows the text of a key from now on, in whatever language is selected.</summary>
    public static Label Localized(this Label label, string key)
    {
        label.Text = LocalizationService.Get(key);
        label.Object.Add<LocalizationForcer>(forcer => forcer.Key = key);
        return label;
    }
}
