using Autofac;

namespace Game.Machines;

/// <summary>Everything behind the machine's screen, for the whole run.</summary>
public static class MachineInstaller
{
    /// <param name="scene">The scene being loaded; what may lie over a match will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<MachineController>();
        builder.Single<MachineStreamInteractor>();
        builder.Single<MatchStage>();
        builder.Single<MatchBoostersService>();
        builder.Single<BoostersManager>();
        builder.Register(_ => BoostersConfig.Load()).SingleInstance();
        scene.Add(EffectFreezePanel.Create().Object);
        scene.Add(EffectInkSplashPanel.Create().Object);
        builder.Single<StreamConnectionFactory>().IfNotRegistered(typeof(IStreamConnectionFactory));
        builder.Single<StreamFrameRateLimiter>();
        builder.Single<StreamNetworkDiagnostics>();
        builder.Single<DefaultStreamSettingsProvider>();
    }
}
