namespace Game.Tools;

/// <summary>One of several texts. The phone offers them, as it does for any list.</summary>
public sealed class DebugDropdown : Component
{
    public string Title { get; set; } = "";

    public IReadOnlyList<string> Selections { get; set; } = [];

    public Button Choice { get; set; } = null!;

    public string CurrentOption => Selections.ElementAtOrDefault(CurrentIndex) ?? "";

    public int CurrentIndex
    {
        get;
        set
        {
            field = value;
            Choice.Object.InChildren<Label>()!.Text = CurrentOption;
        }
    }

    public void Choose() => ChooseAsync().Forget();

    async Task ChooseAsync()
    {
        if (await PhoneDialog.AskAsync(Title, "", Selections, Object.Destroyed) is { } chosen)
            CurrentIndex = chosen;
    }
}
