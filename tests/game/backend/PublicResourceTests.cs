/*
 * Asks the test server for what the app needs before anyone has signed in: the version rules, the
 * maintenance notice and the legal links. The server runs at 20 times the speed and is told to
 * fail at first, so the calls succeed only by trying again.
 */
using Practice.Tests;
using Xunit;

namespace Game.Tests.Backend;

public class PublicResourceTests
{
    [Fact]
    public async Task The_app_learns_before_the_sign_in_what_it_needs_for_its_start()
    {
        await using var server = await TestServer.StartAsync(speed: 20);
        // The startup config is refused twice with 503 and the links are dropped once, so neither
        // arrives at the first attempt.
        await server.SwitchAsync(new
        {
            minSupportedVersion = "1.2.0.0",
            softUpdateIntervalMinutes = -5,
            maintenance = new { message = "Back soon", minutes = 5 },
            faults = new object[]
            {
                new { on = "GET /api/app-config/startup", times = 2, status = 503 },
                new { on = "GET /api/app-config/terms-privacy", times = 1, drop = true },
            },
        });

        using var client = new TestClient(server.Address);
        IPublicResource resource = new PublicResource(client.Factory);
        var config = Run(() => resource.GetStartupConfig()).Data!.AppVersion;
        var maintenance = Run(() => resource.GetMaintenanceStatus()).Data!;
        var links = Run(() => resource.GetLinks());

        // The interval of -5 minutes comes out as zero, and the recommended version, which isn't
        // set here, as 0.0.0.0.
        Assert.Equal(("1.2.0.0", "0.0.0.0", TimeSpan.Zero), (config.MinSupportedVersion, config.MinRecommendedVersion, config.SoftUpdateInterval));
        Assert.Equal((true, "Back soon", true), (maintenance.Enabled, maintenance.Message, maintenance.ExpectedEndAt > DateTimeOffset.UtcNow));
        Assert.Equal($"{server.Address}/legal/terms", Run(() => links.Data!.GetAsync(LinkType.Terms)));

        T Run<T>(Func<Task<T>> call) => TestClient.Run(call, clock: server.Clock);
    }
}
