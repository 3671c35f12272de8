using Autofac;

namespace Game.Platform;

/// <summary>What the app takes from the hosted services. Those that live from before the first scene are used, not owned.</summary>
public static class HostedServicesInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Ready(ActiveHostedAuthentication.Instance);
        builder.Ready(HostedRemoteConfig.Instance);
        builder.Ready(HostedAnalytics.Instance);
        builder.Single<FeaturesAvailabilityService>();
        builder.Single<AttributionSdkWrapper>();
        builder.Single<HostedPushReceiver>();
        builder.Single<PushNotificationsSettings>();
        builder.Single<NotificationsManager>().AutoActivate();
    }
}
