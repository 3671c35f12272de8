/*
 * Opens the shop at its boosters, waits until their cards are in view and at rest, and then
 * explains them. Boosters searches the current panel afresh at each call and gives an empty list
 * while another panel is open, which lets the waits follow the shop as it fills. If the cards take
 * too long, the step opens the arena instead and fails.
 */
namespace Game.Tutorial;

/// <summary>Opens the shop where the boosters are.</summary>
public sealed class ShopScreenStep : ATutorialStep
{
    const float ContinueDelaySeconds = 1, LongestWaitForShop = 10;

    [Inject] readonly IMenuRotatorController menu = null!;
    [Inject] readonly ITutorialController tutorialController = null!;
    [Inject] readonly ITutorialFtueAnalytics analytics = null!;

    TutorialGuide guide = null!;

    public static Template<ATutorialStep> Template { get; } = new("ShopScreenStep", () =>
    {
        var step = New<ShopScreenStep>();
        step.guide = TutorialGuide.Create(step.Object);
        return step;
    });

    public override async Task<TutorialFlowResult> ExecuteAsync(CancellationToken token)
    {
        try
        {
            await tutorialController.BringToFront(async () =>
            {
                Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ShopSubPanel), StoreItemType.Booster));
                // Ready means that there is a card and that the first one lies within this step's
                // own area. Running out of time throws the TimeoutException caught below; a
                // cancellation passes through that catch.
                await Wait.Until(() => Boosters() is [var first, ..] && Transform.Contains(first.ToScreen(first.Position)), token).WaitAsync(TimeSpan.FromSeconds(LongestWaitForShop), Clock.Real, token);
                analytics.Track_BoosterFtueShop();
            });
        }
        catch (TimeoutException)
        {
            Mediator.Raise(new OpenMenuScreen(PushMode.InFront, typeof(ArenaSubPanel)));
            return TutorialFlowResult.Fail;
        }

        // The shop still scrolls there.
        for (var place = float.NaN; Boosters()[0].Position.Y != place; await Wait.Seconds(0.1, token))
            place = Boosters()[0].Position.Y;
        // Reached when two looks 0.1 seconds apart find the first card at the same height: 300,
        // 120, 120 ends at the third. The first look is compared with NaN, which equals nothing,
        // so there is at least one wait.
        await guide.Explain(LocalizationService.Get(LocKeys.Tutorial.BoosterShopOpen), LocKeys.Tutorial.BoosterTapFinish, ContinueDelaySeconds, withFinger: false, token, Boosters());
        analytics.Track_BoosterFtueComplete();
        return TutorialFlowResult.Success;
    }

    // Their cards, once the shop is open and filled.
    IReadOnlyList<RectTransform> Boosters() => menu.CurrentPanel is not ShopSubPanel shop
        ? []
        : [.. shop.Object.AllInChildren<OfferView>().Where(card => card.Kind == StoreItemType.Booster).Select(card => card.Transform)];
}
