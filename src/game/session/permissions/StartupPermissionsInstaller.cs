/*
 * Registers the service, the order provider and the steps, which the service receives together as
 * a sequence of IStartupPermissionStep.
 */
using Autofac;

namespace Game.Session;

public static class StartupPermissionsInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<StartupPermissionsService>();
        builder.Single<StartupPermissionOrderProvider>();
        builder.Single<AttPermissionStep>();
        builder.Single<AndroidNotificationsPermissionStep>();
        builder.Single<AndroidLocationPermissionStep>();
    }
}
