/*
 * Builds, repairs, starts and stops the practice back end. StartAsync is the only way to get an
 * instance: it sets up the host, registers the services, adds middleware before the endpoints,
 * settles leftover work in the stored data and only then opens the port. The returned object
 * merely wraps the running application, and whoever holds it must dispose it to stop the server.
 */
using System.Net;
using Practice.Content;
using Practice.Control;
using Practice.Games;
using Practice.Hosted;
using Practice.Identity;
using Practice.Items;
using Practice.Levels;
using Practice.Location;
using Practice.Machines;
using Practice.Matches;
using Practice.Offers;
using Practice.Pages;
using Practice.Pictures;
using Practice.Players;
using Practice.Rules;
using Practice.Shop;
using Practice.SignIn;
using Practice.Sockets;
using Practice.Start;
using Practice.Streaming;
using Practice.Testing;
using Practice.Tutorials;
using Practice.Withdrawals;

namespace Practice;

/// <summary>The whole practice back end on one local port. Tests start it inside their own process.</summary>
public sealed class PracticeServer : IAsyncDisposable
{
    readonly WebApplication app;

    PracticeServer(WebApplication app) => this.app = app;

    public string Address => app.Services.GetRequiredService<Site>().Address;
    public IServiceProvider Services => app.Services;

    /// <summary>Port 0 takes any free one. Everything that must last is kept in the folder.</summary>
    public static async Task<PracticeServer> StartAsync(
        int port, string folder, TimeProvider? clock = null, bool endsWithApps = false, bool logs = false)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        // Without sources, neither settings files nor environment variables on the machine can
        // change how the server behaves.
        builder.Configuration.Sources.Clear();
        // Filters go by the start of the category name: "Practice" logs from Information up, other
        // categories from Warning. With the providers cleared, nothing is printed unless logs is
        // set.
        builder.Logging.ClearProviders().SetMinimumLevel(LogLevel.Warning).AddFilter("Practice", LogLevel.Information)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        if (logs)
            builder.Logging.AddSimpleConsole(console => console.SingleLine = true);

        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            // Bound to the loopback address, the port can't be reached from other machines.
            kestrel.Listen(IPAddress.Loopback, port);
            kestrel.Limits.MaxRequestBodySize = 1_000_000;
            kestrel.AddServerHeader = false;
        });
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        // A request whose parameters can't be bound throws BadHttpRequestException, so code around
        // the endpoint can shape the reply; otherwise the framework would answer a bare 400
        // outside development.
        builder.Services.Configure<RouteHandlerOptions>(routes => routes.ThrowOnBadRequest = true);
        builder.Services.ConfigureHttpJsonOptions(json => Json.Apply(json.SerializerOptions));

        // Does nothing when the folder exists; the database and key files are placed in it later.
        Directory.CreateDirectory(folder);
        builder.Services.AddPractice(folder, clock ?? TimeProvider.System);
        if (endsWithApps)
            builder.Services.AddHostedService<EndWithApps>();

        var app = builder.Build();
        // Middleware runs in the order it is added, so a request passes these three before
        // WebSocket handling and the endpoints.
        app.UseMiddleware<LocalCallersOnly>();
        app.UseMiddleware<Disturbances>();
        app.UseMiddleware<GameRules>();
        app.UseWebSockets();

        // The empty prefix leaves the paths as they are; the group exists only to carry the
        // filter. Endpoints mapped on app directly, from MapSockets on, don't pass through
        // Answer.Wrap, so the choice between game and app decides how a new endpoint replies.
        var game = app.MapGroup("").AddEndpointFilter(Answer.Wrap);
        game.MapStart();
        game.MapSignIn();
        game.MapPlayers();
        game.MapItems();
        game.MapGames();
        game.MapLocation();
        game.MapLevels();
        game.MapTutorials();
        game.MapShop();
        game.MapOffers();
        game.MapWithdrawals();
        game.MapIdentityChecks();
        game.MapTests();
        app.MapSockets();
        app.MapStreaming();
        app.MapSteering();
        app.MapFiles();
        app.MapContent();
        app.MapPages();
        app.MapHosted();
        app.MapControl();

        // A failure in here, such as a port already taken, leaves the caller without an object to
        // dispose, so the application is disposed before the exception goes on.
        try
        {
            // What the last stop has cut off is put in order before anybody can ask.
            app.Services.GetRequiredService<PlayerBook>().Open();
            app.Services.GetRequiredService<Stakes>().RefundCutOff();
            app.Services.GetRequiredService<Orders>().CompleteAllPaid();
            app.Services.GetRequiredService<IdentityDesk>().DecideAllDue();
            app.Services.GetRequiredService<WithdrawalDesk>().CompleteConfirmed();
            // Returns once the hosted services have started and the port is open, so Address is
            // first read after this.
            await app.StartAsync();
            return new PracticeServer(app);
        }
        catch
        {
            await app.DisposeAsync();
            throw;
        }
    }

    public Task WaitForEndAsync() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        // Matches end first: they would go on writing into files that are closed.
        await app.StopAsync();
        await app.DisposeAsync();
    }
}
