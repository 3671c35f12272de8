using Autofac;

namespace Game.Profile;

/// <summary>The players' ways to get on: the trophy road, and missions one day.</summary>
public static class JourneyInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<TrophyRoadResource>();
        builder.Single<TrophyRoadClaimStatus>();
        builder.Single<MissionsResource>();
    }

    /// <param name="scene">The scene being loaded; the screens will stand in it.</param>
    public static void InstallScreens(ContainerBuilder builder, Scene scene)
    {
        var road = TrophyRoadPanel.Create();
        scene.Add(road.Object);
        builder.Ready(road.Object.InChildren<TrophyRoadView>()!);
        builder.Single<TrophyRoadController>();
        scene.Add(MissionsJourneyPanel.Create().Object);
    }
}
