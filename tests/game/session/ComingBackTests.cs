using Autofac;
using Engine;
using Game.Analytics;
using Game.Backend;
using Game.Compliance;
using Game.Content;
using Game.Platform;
using Game.Session;
using Game.Sockets;
using Game.Tests.Backend;
using Game.Tests.Platform;
using Game.Ui;
using Xunit;

namespace Game.Tests.Session;

/// <summary>The services as the app puts them together, with the practice back end and its identity service.</summary>
public sealed class ComingBackTests : IDisposable
{
    private readonly PracticePhone _phone = new();
    private IContainer _app = null!;

    private IAuthService Auth => _app.Resolve<IAuthService>();

    private IPlayerManager Players => _app.Resolve<IPlayerManager>();

    public ComingBackTests() => StartApp();

    public void Dispose()
    {
        _app.Dispose();
        TokenStorage.Reset();
        _phone.Dispose();
    }

    [Fact]
    public void A_guest_comes_back_signed_in_and_no_secret_lies_about()
    {
        Assert.Equal(new LoginResolution(true, "", false), PracticePhone.Run(() => Auth.Login(LogInType.Guest)));
        Assert.True(PracticePhone.Run(Players.SetPlayerData));
        var guest = Players.ModelReadonly.PlayerId;
        Assert.True(Players.ModelReadonly.Balance!.Gems > 0);
        TokenStorage.TryGetAccessToken(out var accessToken);
        TokenStorage.TryGetRefreshToken(out var refreshToken);

        var plain = Directory.GetFiles(Application.DataFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText).Concat(_phone.Log.Lines.Select(line => line.Message));
        Assert.DoesNotContain(plain, text => text.Contains(accessToken!) || text.Contains(refreshToken!));

        StartApp();
        Assert.True(PracticePhone.Run(Auth.TryToRestorePreviousSession));
        Assert.True(PracticePhone.Run(Players.SetPlayerData));
        Assert.Equal(guest, Players.ModelReadonly.PlayerId);
    }

    [Fact]
    public void Who_has_left_stays_away_although_the_app_was_closed_before_the_back_end_heard_of_it()
    {
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        _phone.Switch(new { faults = new[] { new { on = "POST /api/auth/logout", delayMs = 1000 } } });
        Task? leaving = null;
        Loop.Post(() => leaving = Auth.SignOut());
        Loop.Step();
        Assert.True(TokenStorage.HasRefreshToken);

        StartApp();
        _phone.Switch(new { faults = Array.Empty<object>() });
        Assert.False(PracticePhone.Run(Auth.TryToRestorePreviousSession));
        Assert.Null(PracticePhone.Run(Auth.GetSignedInHostedUserAsync));

        // What ends with a program has to be waited for in a test.
        PracticePhone.Until(() => leaving!.IsCompleted);
    }

    [Fact]
    public void Maintenance_covers_the_game_at_once_and_uncovers_it()
    {
        _app.Resolve<MaintenanceService>().Start();
        _app.Resolve<PlayerSocketController>().Start();
        PracticePhone.Run(() => Auth.Login(LogInType.Guest));
        Mediator.Raise(new UserLoggedIn());
        PracticePhone.Until(() => _app.Resolve<IPlayerSocketService>().IsConnected);

        var screen = Scene.Active.First<MaintenancePanel>()!;
        _phone.Switch(new { maintenance = new { message = "Back soon", minutes = 5 } });
        PracticePhone.Until(() => screen.IsOpen);
        Assert.Contains(screen.Object.AllInChildren<Label>(), label => label.Text == "Back soon");
        _phone.Switch(new { maintenance = (object?)null });
        PracticePhone.Until(() => !screen.IsOpen);
    }

    private void StartApp()
    {
        _app?.Dispose();
        Mediator.Reset();
        TokenStorage.Reset();
        _phone.StartApp();
        ActiveHostedAuthentication.BeforeSceneLoad();
        _phone.StartServices();

        var builder = new ContainerBuilder();
        HostedServicesInstaller.Install(builder);
        builder.RegisterType<Neighbours>().As<IConnectionIssueView>();
        builder.Single<NoGeoCheck>();
        UiInstaller.Install(builder, Scene.Active);
        TimeServiceInstaller.Install(builder);
        ContentInstaller.Install(builder);
        NetworkInstaller.Install(builder);
        PlayerInstaller.Install(builder);
        AuthInstaller.Install(builder);
        MaintenanceInstaller.Install(builder, Scene.Active);
        AttributionInstaller.Install(builder);
        _app = builder.Build();
        _app.Resolve<RefreshTokenSyncContext>().Initialise();
    }
}
