using Autofac;

namespace Game.Match;

/// <summary>What follows a match.</summary>
public static class ResultsInstaller
{
    /// <param name="scene">The scene being loaded; the screens will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        scene.Add(ResultsPanel.Create().Object);
        scene.Add(LevelUpPanel.Create().Object);
        builder.Single<MissedResults>();
    }
}
