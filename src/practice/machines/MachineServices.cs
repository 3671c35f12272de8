using Microsoft.Extensions.DependencyInjection.Extensions;

namespace Practice.Machines;

public static class MachineServices
{
    /// <summary>Adds the <see cref="MachineHall"/>, running on the registered <see cref="TimeProvider"/>.</summary>
    public static IServiceCollection AddMachines(this IServiceCollection services)
    {
        services.TryAddSingleton(TimeProvider.System);
        return services.AddSingleton<MachineHall>();
    }
}
