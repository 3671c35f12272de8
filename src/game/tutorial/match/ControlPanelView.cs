namespace Game.Tutorial;

/// <summary>The pad and the drop button of the practice match. Only what is asked for can be pressed, and only once.</summary>
public sealed class ControlPanelView : Component
{
    readonly Dictionary<TutorialAction, JentriButton> buttons = [];
    MachineControlsView controls = null!;

    public IReadOnlyList<RectTransform> Pad => [.. buttons.Where(button => button.Key != TutorialAction.Grab).Select(button => button.Value.Transform)];

    public static ControlPanelView Create(SceneObject parent) => Build.Group(parent, "Control panel").Object.Add<ControlPanelView>(panel =>
    {
        var controls = panel.controls = MachineControlsView.Create(panel.Fill().Object);
        controls.ShowControls(true);
        controls.ShowBlocker(null);
        controls.EnableControls(false);
        panel.buttons[TutorialAction.Left] = controls.LeftButton;
        panel.buttons[TutorialAction.Right] = controls.RightButton;
        panel.buttons[TutorialAction.Up] = controls.ForwardButton;
        panel.buttons[TutorialAction.Down] = controls.BackButton;
        panel.buttons[TutorialAction.Grab] = controls.CatchButton;
    });

    public RectTransform Find(TutorialAction action) => buttons[action].Transform;

    public void ShowGrabs(int left) => controls.ChangeAmountOfGrabs(left);

    /// <summary>Ends when the finger lands on one of them: the recorded claw moves as soon as a real one.</summary>
    public async Task Press(IReadOnlyList<TutorialAction> awaited, CancellationToken token)
    {
        var pressed = new TaskCompletionSource();
        foreach (var action in awaited)
            (buttons[action].Interactable, buttons[action].OnClickStateChanged) = (true, _ => pressed.TrySetResult());
        try
        {
            await pressed.Task.WaitAsync(token);
        }
        finally
        {
            controls.EnableControls(false);
            foreach (var button in buttons.Values)
                button.OnClickStateChanged = null;
        }
    }
}
