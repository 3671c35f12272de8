/*
 * Builds the machines once with the hall, finds them by name, and disposes them when it is
 * disposed itself.
 */
namespace Practice.Machines;

/// <summary>The machines that stand in this server: "m1" to "m3".</summary>
public sealed class MachineHall(TimeProvider clock) : IDisposable
{
    public IReadOnlyList<ClawMachine> Machines { get; } =
        [.. Enumerable.Range(1, 3).Select(number => new ClawMachine("m" + number, seed: number, clock))];

    /// <summary>
    /// Null for an unknown name; upper and lower case count.
    /// </summary>
    public ClawMachine? Find(string name) => Machines.FirstOrDefault(machine => machine.Name == name);

    public void Dispose()
    {
        foreach (var machine in Machines)
            machine.Dispose();
    }
}
