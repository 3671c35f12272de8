using System.Runtime.InteropServices;
using Autofac;
using Engine;
using FenloLib.Modules.AppDeclination;
using Toolkit;
using Utilities;

namespace Game.Backend;

/// <summary>The client of the back end. The services of its retry chains come from their own areas.</summary>
public static class NetworkInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Register(_ => new ClientInfo(
            () => AppDeclinationManager.AppDeclination.ActiveUrl,
            AppDeclinationManager.PlatformName,
            AppVersion.Get(),
            Native.DeviceModel,
            RuntimeInformation.OSDescription)).SingleInstance();
        builder.Single<EngineHttpService>();
        builder.Single<PublicResource>();
        builder.Single<EndpointResource>();
        builder.Single<ConnectionIssueController>();
        builder.Single<ResponseMessageProcessor>();
        builder.Single<RestFactory>();
        builder.RegisterType<RestServiceBuilder>().As<IRestServiceBuilder>();
        builder.Single<RefreshTokenSyncContext>();
        builder.Single<NetworkStatusModel>();
    }
}
