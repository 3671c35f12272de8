/*
 * Gathers the event handlers by area, so that a caller with IAnalyticsHandlers reaches an event
 * through its area, such as Shop or Ads. AnalyticsHandlers creates them all in its property
 * initialisers and hands each the same IAnalyticsService. They are therefore made together, once
 * for each catalogue.
 */
namespace Game.Analytics;

/// <summary>
/// A new area needs a property here and an initialised one in AnalyticsHandlers.
/// </summary>
public interface IAnalyticsHandlers
{
    GameplayAnalyticsHandler Gameplay { get; }

    BoosterAnalyticsHandler Booster { get; }

    TutorialAnalyticsHandler Tutorial { get; }

    CurrencyAnalyticsHandler Currency { get; }

    BattlePassAnalyticsHandler BattlePass { get; }

    ShopAnalyticsHandler Shop { get; }

    AdsAnalyticsHandler Ads { get; }

    SystemHealthAnalyticsHandler SystemHealth { get; }

    DepositAnalyticsHandler Deposit { get; }

    WalletAnalyticsHandler Wallet { get; }

    PlayerBehaviorAnalyticsHandler PlayerBehavior { get; }

    TrophyRoadAnalyticsHandler TrophyRoad { get; }
}

/// <summary>The catalogue of events.</summary>
public sealed class AnalyticsHandlers(IAnalyticsService service) : IAnalyticsHandlers
{
    /// <summary>
    /// Initialised once; an expression body would make a new handler at each read.
    /// </summary>
    public GameplayAnalyticsHandler Gameplay { get; } = new(service);

    public BoosterAnalyticsHandler Booster { get; } = new(service);

    public TutorialAnalyticsHandler Tutorial { get; } = new(service);

    public CurrencyAnalyticsHandler Currency { get; } = new(service);

    public BattlePassAnalyticsHandler BattlePass { get; } = new(service);

    public ShopAnalyticsHandler Shop { get; } = new(service);

    public AdsAnalyticsHandler Ads { get; } = new(service);

    public SystemHealthAnalyticsHandler SystemHealth { get; } = new(service);

    public DepositAnalyticsHandler Deposit { get; } = new(service);

    public WalletAnalyticsHandler Wallet { get; } = new(service);

    public PlayerBehaviorAnalyticsHandler PlayerBehavior { get; } = new(service);

    public TrophyRoadAnalyticsHandler TrophyRoad { get; } = new(service);
}
