using Autofac;

/// <summary>
/// The whole app with a player who has signed in. Everything in it is real but the network, the socket, the video and the
/// pictures of the back end. For pictures and tests.
/// </summary>
sealed partial class SampleApp : SceneScope, IPingProvider
{
    public SampleBackEnd BackEnd { get; init; } = new();

    public SampleIcons Icons { get; } = new();

    public SampleBrowser Browser { get; } = new();

    /// <summary>How long the way to the back end and back takes, in milliseconds.</summary>
    public int Ping { get; set; } = 20;

    /// <summary>With the tools for testers.</summary>
    public bool HasTools { get; set; }

    /// <summary>Puts a test's own services in place of the usual ones.</summary>
    public Action<ContainerBuilder>? Replace { get; set; }

    public IPlayerModel Player => Container.Resolve<IPlayerModel>();

    /// <summary>The app reads its player anew.</summary>
    public void RefreshPlayer() => Container.Resolve<IPlayerManager>().SetPlayerData().Forget();

    protected override void Configure(ContainerBuilder builder)
    {
        Network.Replacement = BackEnd.AnswerAsync;
        ActiveHostedAuthentication.BeforeSceneLoad();
        builder.RegisterInstance(this).As<IPlayerSocketService>().As<IStreamConnectionFactory>().ExternallyOwned();
        GameLifetimeScope.Install(builder, Loading);
        MainLifetimeScope.Install(builder, Loading);
        if (HasTools)
            ToolsInstaller.Install(builder, Loading);
        builder.Ready(Icons);
        builder.Ready(Browser);
        builder.Ready(new SampleRemoteConfig());
        builder.RegisterInstance<IPingProvider>(this).ExternallyOwned();
        Replace?.Invoke(builder);
        builder.RegisterBuildCallback(scope =>
        {
            PoolManager.Bind(InjectTree);
            scope.Resolve<IPlayerManager>().SetPlayerData().Forget();
        });
    }

    Task<int> IPingProvider.GetPingAsync(int timeoutSeconds, CancellationToken token) => Task.FromResult(Ping);
}
