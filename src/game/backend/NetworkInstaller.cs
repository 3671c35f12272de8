/*
 * Registers the back end's client services with Autofac. The factory lambdas run when a service is
 * first resolved, so they may depend on types registered further down.
 */
using Autofac;

namespace Game.Backend;

/// <summary>The client of the back end. The services of its retry chains come from their own areas.</summary>
public static class NetworkInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        // The address is wrapped in a lambda and can be read anew at each use; the other values
        // are read once, when the single instance is built.
        builder.Register(_ => new ClientInfo(
            () => AppDeclinationManager.AppDeclination.ActiveUrl,
            AppDeclinationManager.PlatformName,
            AppVersion.Get(),
            Native.DeviceModel,
            Native.DeviceOs)).SingleInstance();
        builder.Single<EngineHttpService>();
        builder.Single<PublicResource>();
        builder.Single<EndpointResource>();
        builder.Register(services => new LatencyPingProvider(
            new SocketPingProvider(services.Resolve<IPlayerSocketService>()),
            new HttpPingProvider(services.Resolve<ClientInfo>()))).As<IPingProvider>().SingleInstance();
        builder.Single<NetworkConnectionSettingsService>();
        builder.Single<ConnectionIssueController>();
        builder.Single<ResponseMessageProcessor>();
        builder.Single<RestFactory>();
        // Not a single instance: each resolve gives a new builder, so callers do not share one.
        builder.RegisterType<RestServiceBuilder>().As<IRestServiceBuilder>();
        builder.Single<RefreshTokenSyncContext>();
        builder.Single<NetworkStatusModel>();
        // Steps back when an IPlayerSocketService is already registered, so a replacement has to
        // be registered before this.
        builder.Single<PlayerSocketController>().IfNotRegistered(typeof(IPlayerSocketService));
        builder.Single<SocketService>();
    }
}
