using Autofac;

namespace Game.Compliance;

/// <summary>The check of who the player is.</summary>
public static class KycInstaller
{
    /// <param name="scene">The scene being loaded; the panel will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        var panel = KycPanel.Create();
        scene.Add(panel.Object);
        builder.Ready(panel);
        builder.Single<KycPhotoCheck>();
        builder.Single<KycService>();
    }
}
