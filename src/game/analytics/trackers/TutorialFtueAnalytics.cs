/*
 * Reports the steps of the first-time, cash and booster tutorials to TutorialAnalyticsHandler.
 * Each method wraps one handler call in Track, which reads the ids at once and turns a failure
 * into a logged warning, so a tutorial never stops over an event. It does not know which step
 * comes next and does not drop repeats: a step reported twice is sent twice.
 */
namespace Game.Analytics;

public sealed class TutorialFtueAnalytics(IPlayerManager playerManager, IAnalyticsHandlers handlers) : Tracker(playerManager), ITutorialFtueAnalytics
{
    TutorialAnalyticsHandler Handler => handlers.Tutorial;

    /// <summary>
    /// The handler takes the session first and the player second, the reverse of most calls in
    /// PlayerBehaviorAnalytics; keep this order when adding a step.
    /// </summary>
    public void Track_FtueStart() => Track(() => Handler.FtueStartAsync(SessionId, PlayerId));

    public void Track_FtuePrizeClaim() => Track(() => Handler.FtuePrizeClaimAsync(SessionId, PlayerId));

    public void Track_FtueComplete() => Track(() => Handler.FtueCompleteAsync(SessionId, PlayerId));

    public void Track_FtueSkip() => Track(() => Handler.FtueSkipAsync(SessionId, PlayerId));

    /// <summary>
    /// The step number is passed on as given, so renumbering the script changes what the receivers
    /// see.
    /// </summary>
    public void Track_FtueTap(int step) => Track(() => Handler.FtueTapAsync(SessionId, PlayerId, step));

    public void Track_FtueGrab() => Track(() => Handler.FtueGrabAsync(SessionId, PlayerId));

    public void Track_FtueSettings() => Track(() => Handler.FtueSettingsAsync(SessionId, PlayerId));

    public void Track_FtueMove() => Track(() => Handler.FtueMoveAsync(SessionId, PlayerId));

    public void Track_CashFtueStart() => Track(() => Handler.CashFtueStartAsync(SessionId, PlayerId));

    public void Track_CashFtueComplete() => Track(() => Handler.CashFtueCompleteAsync(SessionId, PlayerId));

    public void Track_CashFtueTap() => Track(() => Handler.CashFtueTapAsync(SessionId, PlayerId));

    public void Track_CashFtuePrizeClaim() => Track(() => Handler.CashFtuePrizeClaimAsync(SessionId, PlayerId));

    public void Track_BoosterFtueShop() => Track(() => Handler.BoosterFtueShopAsync(SessionId, PlayerId));

    public void Track_BoosterFtueGrabFree() => Track(() => Handler.BoosterFtueGrabFreeAsync(SessionId, PlayerId));

    public void Track_BoosterFtueInventory() => Track(() => Handler.BoosterFtueInventoryAsync(SessionId, PlayerId));

    public void Track_BoosterFtueComplete() => Track(() => Handler.BoosterFtueCompleteAsync(SessionId, PlayerId));
}
