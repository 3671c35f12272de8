/*
 * Registers the online time source and the app's clock, which also serves as TimeProvider.
 */
using Autofac;

namespace Game.Platform;

public static class TimeServiceInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<OnlineTimeManager>();
        builder.Single<AppTimeService>().As<TimeProvider>();
    }
}
