/*
 * Explains the bag in the header and then the first key of the deck, and goes on from each when
 * the guide's explanation ends. The template creates the guide along with the step, so
 * ExecuteAsync can rely on it. The guide is hidden only after the second explanation, and each one
 * is followed by a tracked tap.
 */
namespace Game.Tutorial;

/// <summary>Where the new booster is, and where there are more.</summary>
public sealed class ScreenButtonsIntroduceStep : ATutorialStep
{
    const float ContinueDelaySeconds = 1;

    [Inject] readonly IPlayerManager playerManager = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    TutorialGuide guide = null!;

    public static Template<ATutorialStep> Template { get; } = new("ScreenButtonsIntroduceStep", () =>
    {
        var step = New<ScreenButtonsIntroduceStep>();
        step.guide = TutorialGuide.Create(step.Object);
        return step;
    });

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        // Not awaited, so that a slow answer does not hold up the first explanation.
        playerManager.RefreshProfile().Forget();
        analytics.Track_BoosterFtueInventory();
        await Explain(LocKeys.Tutorial.BoosterInventory, HomeHeader.Bag.Transform);
        // Looked up only now, so the deck must be in the scene with at least one key when the
        // first explanation ends.
        await Explain(LocKeys.Tutorial.BoosterShop, Scene.FindFirst<Deck>()!.Keys[0].Button.Transform);
        guide.Hide();
        return TutorialFlowResult.Success;

        async Task Explain(string key, RectTransform thing)
        {
            await guide.Explain(LocalizationService.Get(key), LocKeys.Tutorial.TapToContinue, ContinueDelaySeconds, withFinger: true, token, thing);
            // The receivers count the taps of both tutorials together.
            analytics.Track_CashFtueTap();
        }
    }
}
