/*
 * Checks that UiInstaller, run by a scope in a loaded scene, creates the dialogs and the spinner
 * hidden, and that both a message and the resolved service can open them.
 */
using Autofac;
using Xunit;

namespace Game.Tests.Ui;

public class UiInstallerTests : UiTest
{
    [Fact]
    public void Dialogs_are_hidden_until_somebody_asks_by_service_or_by_message()
    {
        Scope scope = null!;
        // The lambda runs when the scene is loaded, so scope is null before that and its container
        // must not be used earlier.
        Scene.Define("Boot", scene => scene.Add((scope = new SceneObject("Scope").Add<Scope>()).Object));
        Assert.True(Scene.LoadAsync("Boot").IsCompletedSuccessfully);
        Run(0.1f);
        var (info, question) = (Scene.FindFirst<InfoPanelView>()!, Scene.FindFirst<QuestionPanelView>()!);
        Assert.False(info.Object.IsActive || question.Object.IsActive || Scene.FindFirst<LoadingSpinner>()!.Object.IsActive);

        Mediator.Raise(new ShowInfoExternal("text"));
        _ = scope.Container.Resolve<IPopupController>().ShowQuestion(null, "text", "yes", "no", false, false);
        Run(0.6f);
        // The info was asked for first and gets 50, the question opens above it with 60.
        Assert.Equal((50, 60), (info.Canvas.Order, question.Canvas.Order));
        Assert.True(info.IsOpen && question.IsOpen);
    }

    sealed class Scope : SceneScope
    {
        protected override void Configure(ContainerBuilder builder) => UiInstaller.Install(builder, Loading);
    }
}
