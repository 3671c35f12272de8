/*
 * Leads the player through three explanations in the header: his cash, the cash together with its
 * bubble, and the plus button. Each waits for the guide before the next begins. The first two are
 * tracked as taps, while the third is reported as the completion of the tutorial.
 */
namespace Game.Tutorial;

/// <summary>Three taps on the player's money: what is his, what we have given him, and where there is more.</summary>
public sealed class BonusCashTutorialStep : ATutorialStep
{
    const float SecondsToBubble = 0.4f;

    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    TutorialGuide guide = null!;

    public static Template<ATutorialStep> Template { get; } = new("BonusCashTutorialStep", () =>
    {
        var step = New<BonusCashTutorialStep>();
        step.guide = TutorialGuide.Create(step.Object);
        return step;
    });

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        var cash = HomeHeader.Cash;
        analytics.Track_CashFtueStart();
        await Explain(LocKeys.Tutorial.CashMascotBalance, cash.Transform);
        analytics.Track_CashFtueTap();

        var bubble = HomeHeader.Object.InChildren<CashBubble>()!;
        // Set before the bubble is called up and taken back in the finally block before it is
        // closed, so that a cancelled explanation does not leave it held.
        bubble.IsHeld = true;
        try
        {
            Mediator.Raise(new DisplayCashHeaderBubble());
            await Wait.Seconds(SecondsToBubble, token);
            await Explain(LocKeys.Tutorial.CashMascotBonus, cash.Transform, bubble.Transform);
        }
        finally
        {
            bubble.IsHeld = false;
            bubble.CloseBubble();
        }

        analytics.Track_CashFtueTap();

        // The counter must have a plus button here, since there is nothing else to point at.
        await Explain(LocKeys.Tutorial.CashUpperPopup, cash.Plus!.Transform);
        analytics.Track_CashFtueComplete();
        return TutorialFlowResult.CompleteTutorial;

        Task Explain(string key, params IReadOnlyList<RectTransform> things) => guide.Explain(LocalizationService.Get(key), LocKeys.Tutorial.TapToContinue, 0, withFinger: false, token, things);
    }
}
