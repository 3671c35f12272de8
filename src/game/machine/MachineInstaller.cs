using Autofac;
using Game.Machines.MachineSystem;
using Game.Video;

namespace Game.Machines;

/// <summary>Everything behind the machine's screen, for the whole run.</summary>
public static class MachineInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<MachineController>();
        builder.Single<MachineStreamInteractor>();
        builder.Single<MatchStage>();
        builder.Single<MatchBoostersService>();
        builder.Single<StreamConnectionFactory>().IfNotRegistered(typeof(IStreamConnectionFactory));
        builder.Single<StreamFrameRateLimiter>();
        builder.Single<StreamNetworkDiagnostics>();
        builder.Single<DefaultStreamSettingsProvider>();
        builder.Single<ItemsModel>();
        builder.Single<PlayerItemsResource>();
        builder.Single<BoostersInfoService>();
        builder.Single<RewardObjectFactory>();
        builder.Single<RewardExplosion>();

        // Each gives way to the real one when its feature is built.
        builder.Single<NoBoosterEffects>();
    }

    sealed class NoBoosterEffects : IBoostersManager
    {
        public void Apply(string code, string playerId)
        {
        }
    }
}
