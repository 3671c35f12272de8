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
        // In the order of their buttons.
        builder.Single<WalletPage>();
        var menu = DebugPageView.Create();
        scene.Add(menu.Object);
        scene.Add(FloatingTools.Create(menu).Object);
    }
}
