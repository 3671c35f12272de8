/*
 * Registers the classes behind the signed-in player with Autofac, each through one Single call.
 */
using Autofac;

namespace Game.Session;

public static class PlayerInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<ProfileResource>();
        builder.Single<PlayerModel>();
        builder.Single<PlayerManager>();
        builder.Single<UniqueUserNameController>();
    }
}
