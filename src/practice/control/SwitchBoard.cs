using System.Text.Json;
using System.Text.Json.Nodes;
using Practice.Rules;

namespace Practice.Control;

/// <summary>Holds the switches and tells when they change.</summary>
public sealed class SwitchBoard(TimeProvider clock)
{
    readonly Lock gate = new();

    public Switches Current { get; private set; } = new();

    /// <summary>Before and after.</summary>
    public event Action<Switches, Switches>? Changed;

    /// <summary>Lays the given values over the present ones; null brings back a default.</summary>
    public void Change(JsonObject changes)
    {
        var defaults = AsJson(new Switches());
        Apply(() =>
        {
            var values = AsJson(Current);
            foreach (var (name, value) in changes)
            {
                if (!defaults.ContainsKey(name))
                {
                    throw Refusal.BadInput($"There is no switch \"{name}\".");
                }

                values[name] = (value ?? defaults[name])?.DeepClone();
            }

            try
            {
                return values.Deserialize<Switches>(Json.Options)! with { Faults = KeepFaults(changes) };
            }
            catch (JsonException exception)
            {
                throw Refusal.BadInput(exception.Message);
            }
        });
    }

    public void Reset() => Apply(() => new Switches());

    /// <summary>The fault that strikes this call or event now, if any.</summary>
    public Fault? FaultOn(string what, Func<string?> player) =>
        Current.Faults.FirstOrDefault(fault => fault.Concerns(what, player) && fault.Happens());

    void Apply(Func<Switches> change)
    {
        Switches before, after;
        lock (gate)
        {
            before = Current;
            after = change();
            if (after.Maintenance is { ExpectedEndAt: null } maintenance)
            {
                after = after with { Maintenance = maintenance with { ExpectedEndAt = clock.GetUtcNow().AddMinutes(maintenance.Minutes) } };
            }

            Current = after;
        }

        Changed?.Invoke(before, after);
    }

    // Faults count how often they struck, so they only make way for new ones.
    Fault[] KeepFaults(JsonObject changes) =>
        changes.TryGetPropertyValue("faults", out var faults) ? faults?.Deserialize<Fault[]>(Json.Options) ?? [] : Current.Faults;

    static JsonObject AsJson(Switches switches) => JsonSerializer.SerializeToNode(switches, Json.Options)!.AsObject();
}
