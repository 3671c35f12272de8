/*
 * Registers the tutorial services and the controller with its three flows, and puts the controller
 * into the scene. A flow lists its steps in playing order, each with the result that leads to the
 * next; a last step names none. The first match is possible only while VideoPlayer.Missing is
 * null.
 */
using Autofac;

namespace Game.Tutorial;

/// <summary>The tutorials and their steps.</summary>
public static class TutorialInstaller
{
    /// <param name="scene">The scene being loaded; the tutorials will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<TutorialResource>();
        builder.Single<TutorialDownloadService>();
        var controller = SceneTutorialController.Create(
            new(IdTutorial.FTUETutorial,
                new(LobbyTutorialStep.Template, TutorialFlowResult.Success),
                new(VideoTutorialStep.Template, TutorialFlowResult.CompleteTutorial),
                new(GetRewardTutorialStep.Template))
            { IsPossible = () => VideoPlayer.Missing is null },
            new(IdTutorial.CashFTUE, new TutorialFlowStep(BonusCashTutorialStep.Template)),
            new(IdTutorial.BoosterFTUE,
                new(ClaimBoosterStep.Template, TutorialFlowResult.CompleteTutorial),
                new(ScreenButtonsIntroduceStep.Template, TutorialFlowResult.Success),
                new(ShopScreenStep.Template)));
        scene.Add(controller.Object);
        // Registers the object built above, so the one in the scene is the one that others get.
        builder.Ready(controller);
    }
}
