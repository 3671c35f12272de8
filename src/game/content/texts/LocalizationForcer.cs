namespace Game.Content;

/// <summary>Keeps a text of the app on its object's label.</summary>
public sealed class LocalizationForcer : ALocalizationForcer
{
    protected override void SetText(string text) => Object.Get<Label>()!.Text = text;
}

public static class LocalizedLabels
{
    /// <summary>Shows a text of the app from now on, in whatever language is selected: on a label, or on whatever has one, such as a button.</summary>
    public static T Says<T>(this T component, string key, params object?[] values)
        where T : Component
    {
        var label = component as Label ?? component.Object.InChildren<Label>()!;
        (label.Object.Get<LocalizationForcer>() ?? label.Object.Add<LocalizationForcer>()).Show(key, values);
        return component;
    }
}
