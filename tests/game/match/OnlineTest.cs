using System.Diagnostics;
using Autofac;
using Engine;
using Game.Backend;
using Game.Content;
using Game.Match;
using Game.Session;
using Game.Tests.Backend;
using Game.Tests.Framework;
using Game.Tests.Platform;
using Game.Tests.Ui;
using Practice.Tests;
using Toolkit.PoolManagerFolder;

namespace Game.Tests.Match;

/// <summary>The real client of a guest who has just signed in, and the real practice back end. Time passes faster for both.</summary>
public abstract class OnlineTest : UiTest, INetworkConnectionSettingsService
{
    const double Speed = 10, LongestFrame = 0.1;

    readonly TemporaryData data = new();
    readonly TestApp app;

    protected OnlineTest()
    {
        Server = Outside(() => TestServer.StartAsync(Speed));
        app = Outside(() => TestApp.SignedInAsync(Server));
        PlayerId = Outside(() => app.CallAsync("GET", "/api/profile")).GetProperty("playerId").GetString()!;
        TokenStorage.Reset();
        TokenStorage.SaveAccessToken(app.AccessToken);
        TokenStorage.SaveRefreshToken(app.RefreshToken);

        var scope = new SceneObject("Scope").Add<Scope>(scope => scope.Fill = Install);
        Scene.Define("Main", scene => scene.Add(scope.Object));
        Scene.LoadAsync("Main").Forget();
        Services = scope.Container;
    }

    NetworkConnectionSettings INetworkConnectionSettingsService.Current => NetworkConnectionSettings.Default;

    protected TestServer Server { get; }

    protected ILifetimeScope Services { get; }

    private protected RecordingLog Log { get; } = new();

    protected string PlayerId { get; }

    /// <summary>The player's account in the hands of the test, as if on another device.</summary>
    protected TestApp Elsewhere => app;

    public override void Dispose()
    {
        base.Dispose();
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

    /// <summary>Frames at the pace of the server until it holds.</summary>
    protected void Until(Func<bool> condition, double seconds = 40)
    {
        var last = Stopwatch.GetTimestamp();
        for (var passed = 0.0; !condition();)
        {
            if (passed > seconds)
                throw new TimeoutException($"Not within {seconds} s. Log:\n" + string.Join('\n', Log.Lines.TakeLast(40).Select(line => line.Message)));
            Thread.Sleep(2);
            var now = Stopwatch.GetTimestamp();
            // On a busy computer the server is slow too: the app's patience must not run out over it.
            var step = Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds * Speed, LongestFrame);
            last = now;
            passed += step;
            Loop.Step((float)step);
        }
    }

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

    protected virtual void Install(ContainerBuilder builder, Scene scene)
    {
        builder.RegisterInstance<TimeProvider>(Server.Clock);
        builder.RegisterType<Neighbours>().AsImplementedInterfaces().SingleInstance();
        ContentInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        builder.RegisterInstance(new ClientInfo(() => Server.Address, "Android", "1.4.2.317", "Desktop", "Linux"));
        builder.RegisterInstance<INetworkConnectionSettingsService>(this).ExternallyOwned();
        PlayerInstaller.Install(builder);
        MatchInstaller.Install(builder);
    }

    /// <summary>Waits for something that the frame loop has no part in.</summary>
    protected static T Outside<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    sealed class Scope : SceneScope
    {
        public Action<ContainerBuilder, Scene> Fill { get; set; } = null!;

        protected override void Configure(ContainerBuilder builder)
        {
            Fill(builder, Loading);
            builder.RegisterBuildCallback(_ => PoolManager.Bind(InjectTree));
        }
    }
}
