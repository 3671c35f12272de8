using Game.MainMenu.Arena;
using Game.Tutorial;

/// <summary>The steps of the tutorials, each over the screen that it explains.</summary>
static class Tutorials
{
    public static void Balance(SceneObject page) => Cash(page, taps: 0);

    public static void BonusCash(SceneObject page) => Cash(page, taps: 1);

    public static void TopUp(SceneObject page) => Cash(page, taps: 2);

    public static void Backpack(SceneObject page) => Play(page, ScreenButtonsIntroduceStep.Template);

    public static void ShopKey(SceneObject page)
    {
        Play(page, ScreenButtonsIntroduceStep.Template);
        TapAt(4);
    }

    public static void Boosters(SceneObject page) => Play(page, ShopScreenStep.Template);

    static void Cash(SceneObject page, int taps)
    {
        Play(page, BonusCashTutorialStep.Template);
        for (var tap = 0; tap < taps; tap++)
            TapAt(2.5f + tap * 1.6f);
    }

    static void TapAt(float seconds) => Tween.After(seconds, () => TestInput.Tap(Application.ScreenSize / 2));

    static void Play(SceneObject page, Template<ATutorialStep> step)
    {
        HomeScreen.Arena(page, ArenaLayout.Card);
        page.Get<SampleApp>()!.BackEnd.Answers("POST /api/ftue", new { success = true });
        Tween.After(0.5f, () =>
        {
            var tutorials = Scene.FindFirst<SceneTutorialController>()!;
            tutorials.Flows = [new(IdTutorial.CashFTUE, new TutorialFlowStep(step))];
            tutorials.RunTutorialAndWaitForEnd(IdTutorial.CashFTUE, PushMode.InFront, default).Forget();
        });
    }
}
