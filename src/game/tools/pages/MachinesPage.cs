/*
 * Raises the events that open two popups: the stream of the machine typed in, and the odds of a
 * made-up game. That game has no play action, so its play button only closes the panel.
 */
namespace Game.Tools;

/// <summary>Any machine's live picture, and the table of odds.</summary>
sealed class MachinesPage : IDebugPage
{
    public string Title => "Machines";

    public void Build(DebugPageView view)
    {
        view.AddInput("Machine", "m1", machine => Mediator.Raise(new OpenMachineDebugStream(machine.Trim())), "Watch");
        view.AddButton("Table of odds", () => Mediator.Raise(new ShowMachineOdds(new() { CurrencyCode = ItemCodes.Cash, GameCost = 500 }, null, PushMode.InFront)));
    }
}
