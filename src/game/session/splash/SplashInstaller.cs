using Autofac;

namespace Game.Session;

/// <summary>The splash with the sign-in form, and everything that happens behind it.</summary>
public static class SplashInstaller
{
    /// <param name="scene">The scene being loaded; the splash will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        var update = UpdateEnforcerPanel.Create();
        var splash = SplashScreenPanel.Create(update);
        scene.Add(update.Object);
        scene.Add(splash.Object);
        builder.Ready(splash.Object.InChildren<SplashScreenView>()!);
        builder.Ready(splash.Object.InChildren<LoadingBarView>()!);
        builder.Ready(splash.Object.InChildren<LoginScreenView>()!);

        builder.Single<SplashScreenController>();
        builder.Single<LoginScreenController>();
        builder.Single<SessionTokenGate>();
        builder.Single<SessionInteractor>();
        builder.Single<MaintenanceGateInteractor>();
        builder.Single<LoginInteractor>();
        builder.Single<UsernameInteractor>();
        builder.Single<PolicyConsentInteractor>();
        builder.Single<PostLoginActivationInteractor>();
    }
}
