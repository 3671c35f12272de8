/*
 * Checks that a failed load of the main scene is not kept: the first waiter gets the fault, and
 * the next call to WaitUntilReadyAsync has the scene loaded again.
 */
using Autofac;
using Game.Tests.Ui;
using Xunit;

namespace Game.Tests.Session;

public sealed class MainSceneLoaderTests : UiTest
{
    [Fact]
    public void A_scene_that_could_not_be_loaded_is_tried_again_for_the_next_who_needs_it()
    {
        var tries = 0;
        Engine.Scene.Define("Main", _ =>
        {
            // Throws on the first load alone, so the second wait can succeed only if the scene is
            // really loaded anew.
            if (++tries == 1)
                throw new IOException("The disk is asleep.");
        });
        var loader = new MainSceneLoader();
        loader.Start();
        var first = loader.WaitUntilReadyAsync(default);
        Loop.StepUntil(() => first.IsFaulted);
        Assert.Throws<InvalidOperationException>(loader.Resolve<object>);

        var second = loader.WaitUntilReadyAsync(default);
        using var services = new ContainerBuilder().Build();
        loader.MarkMainScopeBuilt(services);
        Loop.StepUntil(() => second.IsCompletedSuccessfully);
        Assert.True(loader.IsReady);
    }
}
