namespace Game.Tools;

/// <summary>The menu for testers: a start page with a button for each other page, which fills it with lines.</summary>
public sealed partial class DebugPageView : GenericPopup
{
    [Inject] readonly IEnumerable<IDebugPage> pages = null!;

    IDebugPage? current;

    public override string BusinessName => "DebugMenu";

    public override Floor Floor => Floor.Dialogs;

    /// <summary>A text that is asked for anew in every frame.</summary>
    public void AddText(string label, Func<string> valueProvider) => AddText(label, "").Object.Add<DebugText>(text => (text.Label, text.ValueProvider) = (label, valueProvider));

    public Label AddText(string label, string value) => AddReading($"{label} {value}");

    public Button AddButton(string label, Action? onClick, bool enabled = true)
    {
        var button = ToolLook.Button(content, label, onClick);
        button.Interactable = enabled;
        button.Object.Add<LayoutElement>(element => element.PreferredSize = new(-1, ToolLook.RowHeight));
        return button;
    }

    /// <summary>A choice; the first one is selected. Without words on its button it only keeps what was chosen.</summary>
    public DebugDropdown AddDropdown(string label, IReadOnlyList<string> selections, Action<string>? onSubmit = null, string? submitText = null)
    {
        var dropdown = DebugDropdown.Create(AddLine(label), label);
        (dropdown.Selections, dropdown.CurrentIndex) = (selections, 0);
        Place(dropdown, submitText, () => onSubmit?.Invoke(dropdown.CurrentOption));
        return dropdown;
    }

    /// <summary>A line to type in. The keyboard's own key submits it too.</summary>
    public InputField AddInput(string label, string text, Action<string>? onSubmit = null, string? submitText = null)
    {
        var field = ToolLook.Field(AddLine(label));
        field.Text = text;
        field.Submitted = onSubmit;
        Place(field, submitText, () => onSubmit?.Invoke(field.Text));
        return field;
    }

    /// <summary>Room for whatever a page draws itself.</summary>
    public SceneObject AddSpace(float height)
    {
        var room = Build.Group(content, "Space").Object;
        room.Add<LayoutElement>(element => element.PreferredSize = new(-1, height));
        return room;
    }

    /// <summary>Makes the lines of the present page anew.</summary>
    public void Rebuild()
    {
        if (current is null)
            return;
        Clear();
        current.Build(this);
    }

    protected override void OnReady()
    {
        // However it is closed.
        OnBeforeClose += Leave;
        this.Listen<ShowDebugPage>(_ =>
        {
            BuildStartPage();
            OpenAsync().Forget();
        });
    }

    void BuildStartPage()
    {
        Leave();
        Clear();
        title.Text = "Debug Pages";
        back.Object.IsActive = false;
        AddText("Environment: ", AppDeclinationManager.AppDeclination.ActiveUrl);
        AddButton("Show Floating Console", () => Mediator.Raise(new ShowConsole()));
        AddButton("Show Floating Menu", () => Mediator.Raise(new ShowDebugMover(DebugMoverType.Debug)));
        AddButton("Show Floating Language", () => Mediator.Raise(new ShowDebugMover(DebugMoverType.Language)));
        foreach (var page in pages)
            AddButton(page.Title, () => ShowPage(page));
    }

    void ShowPage(IDebugPage page)
    {
        current = page;
        title.Text = page.Title;
        back.Object.IsActive = true;
        Rebuild();
    }

    void Leave()
    {
        var left = current;
        current = null;
        left?.OnClose();
    }

    void Clear()
    {
        foreach (var line in content.Transform.Children.ToArray())
            line.Object.Destroy();
    }
}
