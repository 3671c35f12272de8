/*
 * Builds a container from the three installers and resolves what they register, so that a missing
 * dependency fails here and not in the running app. The clock, the remote config and the
 * neighbours are registered by the test before the installers run.
 */
using Autofac;
using Game.Backend;
using Game.Content;
using Game.Match;
using Game.Platform;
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
        builder.RegisterInstance<IRemoteConfig>(new TestRemoteConfig());
        builder.RegisterType<Neighbours>().AsImplementedInterfaces().SingleInstance();
        MatchInstaller.Install(builder);
        ContentInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        using var container = builder.Build();

        var services = container.ComponentRegistry.Registrations.SelectMany(one => one.Services).OfType<Autofac.Core.TypedService>()
            .Where(service => service.ServiceType.Namespace is "Game.Backend" or "Game.Content");
        // Resolve throws when a constructor parameter cannot be supplied, so a forgotten
        // registration ends the test.
        foreach (var service in services)
            Assert.NotNull(container.Resolve(service.ServiceType));
        // Everyone who asks gets a REST builder of his own, while the factory is one for all.
        Assert.NotSame(container.Resolve<IRestServiceBuilder>(), container.Resolve<IRestServiceBuilder>());
        Assert.Same(container.Resolve<IRestFactory>(), container.Resolve<IRestFactory>());
    }
}
