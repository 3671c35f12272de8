/*
 * Builds the console's two faces, the floating counters and the window with its list, and puts new
 * lines into that list. Both start hidden; ShowIfHidden brings up the counters, and from then on
 * ShowWindow swaps one for the other. The frame loop in the other half of the class calls Add for
 * each line that has arrived, then ShowCounters once for the batch.
 */
namespace Game.Tools;

public sealed partial class DebugConsole
{
    DebugMover popup = null!;
    Label counters = null!;
    SceneObject window = null!, items = null!;

    public static DebugConsole Create(SceneObject layer)
    {
        var console = Build.Group(layer, "Console").Object.Add<DebugConsole>().Fill();
        console.popup = DebugMover.Create(console.Object, "Counters", new(340, 100), new(-500, 760), () => console.ShowWindow(true));
        console.counters = ToolLook.Text(console.popup.Object, "", TextAlign.Center).Fill(24, 0, 40);
        console.counters.IsRich = true;
        console.popup.Object.IsActive = false;

        console.window = ToolLook.Card(console.Object, "Window").Fill(20, 60, 20, 20).Object;
        var buttons = Build.Row(console.window, 16).At(20, 20, 1000, ToolLook.RowHeight);
        AddButton("Clear", console.ClearLogs);
        AddButton("Copy all", console.CopyAllLogs);
        AddButton("Save", Save);
        AddButton("Close", () => console.ShowWindow(false));
        console.items = Build.ScrollingColumn(Build.Group(console.window, "Lines").Object.Add<CanvasGroup>().Fill(20, 136, 20, 20).Object, default, 8);
        console.window.IsActive = false;
        return console;

        // Four buttons of 238 and three gaps of 16 fill the row's width of 1000 exactly, so a
        // fifth needs narrower ones.
        void AddButton(string text, Action clicked) =>
            ToolLook.Button(buttons.Object, text, clicked, isAccent: true).Object.Add<LayoutElement>(element => element.PreferredSize = new(238, ToolLook.RowHeight));
    }

    void ShowCounters() => counters.Text = $"Log   {logs}   <color=#FFC928>{warnings}</color>   <color=#FF7A88>{errors}</color>";

    // The newest line comes first.
    void Add(ConsoleLine line)
    {
        DebugConsoleItem.Create(items, this, line).Transform.SiblingIndex = 0;
        // With 300 lines kept, the 301st pushes out the last child, which is the oldest. The
        // counters still include it.
        if (items.Transform.Children.Count > KeptLines)
            items.Transform.Children[^1].Object.Destroy();
    }
}
