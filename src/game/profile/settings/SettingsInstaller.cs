using Autofac;

namespace Game.Profile;

/// <summary>What belongs to the player's account: settings, help, and the accounts by which he signs in.</summary>
public static class SettingsInstaller
{
    /// <param name="scene">The scene being loaded; the screens will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<SettingsPanelController>();
        builder.Single<ManageAccountController>();
        scene.Add(SettingsPanel.Create().Object);
        scene.Add(LanguageSelectionPanel.Create().Object);
        scene.Add(ManageAccountPanel.Create().Object);
        scene.Add(RegisterBeforeDepositPanel.Create().Object);
        scene.Add(ExistingUserView.Create().Object);
        scene.Add(CustomerSupportPanel.Create().Object);
    }
}
