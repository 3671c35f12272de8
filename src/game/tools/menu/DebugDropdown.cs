/*
 * Turns a plain tool button into a choice: a tap asks the phone's dialog, and the answer becomes
 * CurrentIndex, which rewrites the button's label.
 */
namespace Game.Tools;

/// <summary>One of several texts. The phone offers them, as it does for any list.</summary>
public sealed class DebugDropdown : Component
{
    string title = "";
    Label text = null!;

    public IReadOnlyList<string> Selections { get; set; } = [];

    /// <summary>
    /// An index outside the list, or an empty list, reads as "" and does not throw.
    /// </summary>
    public string CurrentOption => Selections.ElementAtOrDefault(CurrentIndex) ?? "";

    public int CurrentIndex
    {
        get;
        set
        {
            // Only this setter writes the label, so Selections must be set before CurrentIndex, as
            // AddDropdown does.
            field = value;
            text.Text = CurrentOption;
        }
    }

    public static DebugDropdown Create(SceneObject parent, string title) => ToolLook.Button(parent, title, null).Fill().Object.Add<DebugDropdown>(dropdown =>
    {
        (dropdown.title, dropdown.text) = (title, dropdown.Object.InChildren<Label>()!);
        dropdown.Object.Get<Button>()!.Clicked = () => dropdown.ChooseAsync().Forget();
        Build.Picture(dropdown.Object, "i-down").At(24, 0, 44, 44, Alignment.MiddleRight);
    });

    async Task ChooseAsync()
    {
        // A null answer leaves the former choice standing.
        if (await PhoneDialog.AskAsync(title, "", Selections, Object.Destroyed) is { } chosen)
            CurrentIndex = chosen;
    }
}
