using Autofac;

namespace Game.Profile;

/// <summary>The player's own pages.</summary>
public static class ProfileInstaller
{
    /// <param name="scene">The scene being loaded; the pages will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        var wholeHistory = HistorySeeMoreView.Create();
        scene.Add(ProfilePanel.Create(wholeHistory).Object);
        scene.Add(wholeHistory.Object);
        var nickname = EditUsernamePanel.Create();
        scene.Add(EditProfilePanel.Create(nickname).Object);
        scene.Add(nickname.Object);
    }
}
