namespace Game.Tools;

/// <summary>What became of the questions that the start asks.</summary>
sealed class PermissionsPage(IStartupPermissionsState state) : IDebugPage
{
    public string Title => "Permissions";

    public void Build(DebugPageView view)
    {
        view.AddText("Order: ", () => state.Order?.ToString() ?? "not needed yet");
        foreach (var id in Enum.GetValues<StartupPermissionStepId>())
            view.AddText($"{id}: ", () => state.Steps.GetValueOrDefault(id, "Waiting"));
        view.AddText("", () => state.IsCompleted ? "All have been asked." : "Still asking.");
        view.AddButton("The phone's settings", RuntimePermission.OpenAppSettings);
    }
}
