/*
 * Copies one text to its labels at creation and whenever the text changes.
 */
namespace FenloLib.NavigationLayer;

/// <summary>Keeps several labels at one text.</summary>
public sealed class CompoundText : Component
{
    string? text;

    public IReadOnlyList<Label?> Texts { get; set; } = [];

    public string? Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value;
            UpdateAllTexts();
        }
    }

    /// <summary>
    /// Call this after replacing Texts, since setting an equal Text returns early.
    /// </summary>
    public void UpdateAllTexts()
    {
        // Missing or destroyed labels are skipped; a null text empties the others.
        foreach (var label in Texts)
            if (label is { IsAlive: true })
                label.Text = text ?? "";
    }

    protected override void OnCreate() => UpdateAllTexts();
}
