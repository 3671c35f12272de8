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
        if (label.Object.Get<LocalizationForcer>() is { } forcer)
            forcer.Show(key, values);
        else
            label.Object.Add<LocalizationForcer>(added => added.Show(key, values));
        return component;
    }
}
