using Autofac;

namespace Game.Items;

/// <summary>What players own and win.</summary>
public static class ItemsInstaller
{
    /// <summary>For the whole run.</summary>
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<ItemsModel>();
        builder.Single<PlayerItemsResource>();
        builder.Single<BoostersInfoService>();
        builder.Single<RewardObjectFactory>();
        builder.Single<RewardExplosion>();
    }

    /// <param name="scene">The scene being loaded; the bag will stand in it.</param>
    public static void InstallScreens(Scene scene) => scene.Add(InventoryPanel.Create().Object);
}
