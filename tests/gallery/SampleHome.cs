using Autofac;
using Engine;
using Game.Backend;
using Game.Content;
using Game.MainMenu;
using Game.Ui;
using Toolkit.PoolManagerFolder;

/// <summary>The services of the home screen, with a sample player and sample games in place of a back end.</summary>
sealed class SampleHome : SceneScope
{
    public SampleGames Games { get; set; } = new();

    /// <summary>Puts a test's own services in place of the usual ones.</summary>
    public Action<ContainerBuilder>? Replace { get; set; }

    protected override void Configure(ContainerBuilder builder)
    {
        UiInstaller.Install(builder, Loading);
        HomeInstaller.Install(builder, Loading);
        builder.Single<SamplePlayer>();
        builder.Single<NetworkStatusModel>();
        builder.Single<LocalizationService>();
        builder.Single<ConnectionIssueController>();
        var connectionIssue = ConnectionIssuePopup.Create();
        Loading.Add(connectionIssue.Object);
        builder.Ready(connectionIssue);
        builder.Ready(Games);
        builder.RegisterBuildCallback(_ => PoolManager.Bind(InjectTree));
        Replace?.Invoke(builder);
    }
}
