namespace Game.Tools;

/// <summary>Any machine's live picture.</summary>
sealed class MachinesPage : IDebugPage
{
    public string Title => "Machines";

    public void Build(DebugPageView view) =>
        view.AddInput("Machine", "m1", machine => Mediator.Raise(new OpenMachineDebugStream(machine.Trim())), "Watch");
}
