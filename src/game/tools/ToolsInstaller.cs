using Autofac;

namespace Game.Tools;

/// <summary>Everything for testers. Only an app that was started for them has it.</summary>
public static class ToolsInstaller
{
    /// <param name="scene">The scene being loaded; the tools will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<DebugResource>();
        builder.Single<DebugService>();
        // Later than the real one, and so in its place.
        builder.Single<DebugKycResource>();
        if (BuiltInFiles.Load<MockConfiguration>("config/mocks") is { IsEnabled: true } mocks)
            builder.RegisterDecorator<IHttpService>((_, _, real) => new MockDataProvider(real, mocks));
        // In the order of their buttons.
        builder.Single<WalletPage>();
        builder.Single<MachinesPage>();
        builder.Single<HalfWheelPage>();
        builder.Single<VideoPage>();
        builder.Single<IdentityPage>();
        builder.Single<HomeWidgetPage>();
        builder.Single<RemoteContentPage>();
        builder.Single<PicturesPage>();
        builder.Single<PermissionsPage>();
        var menu = DebugPageView.Create();
        scene.Add(menu.Object);
        scene.Add(MachineStreamDebugView.Create().Object);
        scene.Add(OddsPanel.Create().Object);
        scene.Add(HalfWheelPanel.Create().Object);
        scene.Add(FloatingTools.Create(menu).Object);
    }
}
