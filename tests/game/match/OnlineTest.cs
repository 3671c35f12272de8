using Autofac;
using Game.Tests.Framework;
using Game.Tests.Platform;
using Game.Tests.Ui;
using Game.Tests.Video;
using Practice.Tests;

namespace Game.Tests.Match;

/// <summary>The real client of a player who has just signed in, a new guest unless the test says otherwise, and the real practice back end. Time passes faster for both.</summary>
public abstract class OnlineTest : UiTest, INetworkConnectionSettingsService
{
    const double Speed = 20;

    readonly TemporaryData data = new();
    readonly string addressBefore = AppDeclinationManager.AppDeclination.ActiveUrl;
    readonly TestApp app;

    protected OnlineTest(string provider = "guest", string? account = null)
    {
        Server = Outside(() => ReadyServer.TakeAsync(Speed));
        Server.Clock.StartAtNoon();
        app = Outside(() => TestApp.SignedInAsync(Server, provider, account));
        PlayerId = Outside(() => app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        // The first gift would lie over whatever a test wants to tap.
        Outside(() => app.CallAsync("POST", "/api/claimable-offers/week-gift-1/shown"));
        TokenStorage.Reset();
        TokenStorage.SaveAccessToken(app.AccessToken);
        TokenStorage.SaveRefreshToken(app.RefreshToken);

        AppDeclinationManager.UseBackEnd(Server.Address);
        Services = RealScope.Load(Configure).Container;
    }

    // A computer that is busy with other things is no poor connection, which would keep the player out of his game.
    public NetworkConnectionSettings Current { get; protected set; } = new(new() { MinBarsToPlay = 0 });

    protected TestServer Server { get; }

    protected ILifetimeScope Services { get; private set; }

    private protected RecordingLog Log { get; } = new();

    protected string PlayerId { get; }

    /// <summary>The player's account in the hands of the test, as if on another device.</summary>
    protected TestApp Elsewhere => app;

    public override void Dispose()
    {
        // Whatever a test has come to can be drawn.
        Application.Capture(1, 1).Dispose();
        base.Dispose();
        AppDeclinationManager.UseBackEnd(addressBefore);
        Outside(async () =>
        {
            await Server.DisposeAsync();
            return true;
        });
        TokenStorage.Reset();
        Log.Dispose();
        data.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The app ends where it stands, and starts with what is on disk.</summary>
    protected void KillApp()
    {
        try
        {
            Loop.Reset();
        }
        catch (InvalidOperationException)
        {
            // Whoever is killed leaves something undone.
        }

        Mediator.Reset();
        PhoneDialog.Reset();
        Services = RealScope.Load(Configure).Container;
        Answer(Services.Resolve<IPlayerManager>().SetPlayerData());
    }

    /// <summary>A match is on for the player, and the device that brought him there has gone.</summary>
    protected void PlayElsewhere() => Outside(async () =>
    {
        await using var device = new TestPlayer { App = Elsewhere, Address = Server.Address };
        await device.ConnectAsync();
        await device.EnterAsync();
        return await device.HearAsync("match:started");
    });

    /// <summary>Frames at the pace of the server until it holds.</summary>
    protected void Until(Func<bool> condition, double seconds = 40) => Pace.Until(condition, Server.Clock, seconds);

    protected void Pass(double seconds)
    {
        var end = Clock.Now + seconds;
        Until(() => Clock.Now >= end, seconds + 5);
    }

    protected T Answer<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>Makes something happen to the player.</summary>
    protected void Do(string happening, int seconds = 0, string? which = null, string? @event = null) => Outside(async () =>
    {
        await Server.DoAsync(new { @do = happening, player = PlayerId, seconds, which, @event });
        return true;
    });

    protected void Switch(object switches) => Outside(() => Server.SwitchAsync(switches));

    protected int Gems() => Outside(() => app.BalanceAsync("gems"));

    protected virtual void Configure(ContainerBuilder builder)
    {
        builder.RegisterInstance<TimeProvider>(Server.Clock);
        builder.RegisterInstance<INetworkConnectionSettingsService>(this).ExternallyOwned();
        builder.Ready(new SampleRemoteConfig());
        builder.Ready(new SampleBrowser());
        builder.Single<NoVideo>();
    }

    /// <summary>Waits for something that the frame loop has no part in.</summary>
    protected static T Outside<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    sealed class NoVideo : IStreamConnectionFactory
    {
        public bool CanPlay => true;

        public IStreamConnection Create(MachineStreamModel stream, Func<string?>? matchId) => new FakeConnection(StreamMode.WebRtc);
    }
}
