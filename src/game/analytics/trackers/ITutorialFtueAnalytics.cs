namespace Game.Analytics;

/// <summary>Tells how far players get in the tutorials. Never waits and never fails.</summary>
public interface ITutorialFtueAnalytics
{
    void Track_FtueStart();

    void Track_FtuePrizeClaim();

    void Track_FtueComplete();

    void Track_FtueSkip();

    /// <param name="step">The number that the script gives the step.</param>
    void Track_FtueTap(int step);

    void Track_FtueGrab();

    void Track_FtueSettings();

    void Track_FtueMove();

    void Track_CashFtueStart();

    void Track_CashFtueComplete();

    void Track_CashFtueTap();

    void Track_CashFtuePrizeClaim();

    void Track_BoosterFtueShop();

    void Track_BoosterFtueGrabFree();

    void Track_BoosterFtueInventory();

    void Track_BoosterFtueComplete();
}
