using Microsoft.Extensions.DependencyInjection.Extensions;
using Practice.Streaming;

namespace Practice.Machines;

public static class MachineServices
{
    /// <summary>Adds the <see cref="MachineHall"/>, running on the registered <see cref="TimeProvider"/>, and what brings its pictures to viewers.</summary>
    public static IServiceCollection AddMachines(this IServiceCollection services)
    {
        services.TryAddSingleton(TimeProvider.System);
        return services.AddSingleton<MachineHall>()
            .AddSingleton<MediaServer>()
            .AddHostedService(services => services.GetRequiredService<MediaServer>())
            .AddHostedService<StunServer>();
    }
}
