using Autofac;
using Engine;
using FenloLib.NavigationLayer;
using Game.Backend;
using Game.Compliance;
using Game.Content;
using Game.Session;
using Xunit;

namespace Game.Tests.Backend;

public class InstallerTests
{
    [Fact]
    public void Every_service_finds_what_it_needs()
    {
        using var client = new TestClient();
        var builder = new ContainerBuilder();
        builder.RegisterInstance<TimeProvider>(client.Clock);
        builder.RegisterInstance<INetworkConnectionSettingsService>(client).ExternallyOwned();
        builder.RegisterType<Neighbours>().AsImplementedInterfaces().SingleInstance();
        ContentInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        using var container = builder.Build();

        var services = container.ComponentRegistry.Registrations.SelectMany(one => one.Services).OfType<Autofac.Core.TypedService>()
            .Where(service => service.ServiceType.Namespace is "Game.Backend" or "Game.Content");
        foreach (var service in services)
            Assert.NotNull(container.Resolve(service.ServiceType));
        Assert.NotSame(container.Resolve<IRestServiceBuilder>(), container.Resolve<IRestServiceBuilder>());
        Assert.Same(container.Resolve<IRestFactory>(), container.Resolve<IRestFactory>());
    }

    private sealed class Neighbours : IConnectionIssueView, IAccountSuspender, IMaintenanceServiceInternal, IGeoCheckService
    {
        public event Action? TryAgainClicked;

        public event Action? CloseClicked;

        public IGenericPopup Popup => throw new NotSupportedException();

        public void SetContent(string title, string message) => (TryAgainClicked ?? CloseClicked)?.Invoke();

        public Task Suspend(ErrorsDetails? details) => Task.CompletedTask;

        public void Enable(MaintenanceModel model)
        {
        }

        public Task<GeoCheckResult> RunFullCheckCycleAsync(string? reasonCode, CancellationToken token) => Task.FromResult(GeoCheckResult.Passed());

        public void StartIpMonitoring()
        {
        }

        public void StopIpMonitoring()
        {
        }

        public Task InvalidateSessionAsync(GeoCheckInvalidationReason reason, CancellationToken token) => Task.CompletedTask;
    }
}
