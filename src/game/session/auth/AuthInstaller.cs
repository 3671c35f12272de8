/*
 * Registers the account suspender, the auth service, the biometric store and quick re-login with
 * the Autofac container.
 */
using Autofac;

namespace Game.Session;

public static class AuthInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<AccountSuspender>();
        builder.Single<AuthService>();
        builder.Single<NativeBiometricStore>();
        builder.Single<QuickReloginService>();
    }
}
