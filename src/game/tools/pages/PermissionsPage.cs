/*
 * Lists the startup's permission steps and rebuilds itself when their state changes, until the
 * page is left.
 */
namespace Game.Tools;

/// <summary>What became of the questions that the start asks.</summary>
sealed class PermissionsPage(IStartupPermissionsState state) : IDebugPage
{
    Action? showAgain;

    public string Title => "Permissions";

    public void Build(DebugPageView view)
    {
        // Rebuild runs Build again without OnClose, so the former handler is removed first;
        // otherwise one more would be added with every change.
        OnClose();
        state.Changed += showAgain = view.Rebuild;
        view.AddText("Order: ", state.Order?.ToString() ?? "not looked up yet");
        foreach (var step in state.Steps)
            view.AddText($"{step.Name}: ", step.ToString());
        view.AddText("", state.IsCompleted ? "All have been asked." : "Still asking.");
        view.AddButton("The phone's settings", RuntimePermission.OpenAppSettings);
    }

    public void OnClose() => state.Changed -= showAgain;
}
